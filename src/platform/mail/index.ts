import { composeAsync, isAvailableAsync } from 'expo-mail-composer';
import { wait } from '../clock';
import { files } from '../files';
import type { OpenMail } from './types';

/** The package answers only when the composer closes. One that has not failed within this time is open. */
const OPENING = 1000;

export const openMail: OpenMail = async ({ attachment, ...mail }, onError) => {
  if (!(await isAvailableAsync())) throw new Error('The phone has no mail account');
  const closed = composeAsync({ ...mail, attachments: [files.uri(attachment)] });
  await Promise.race([closed, wait(OPENING)]);
  closed.catch(onError);
};
