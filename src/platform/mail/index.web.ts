import { files } from '../files';
import { readPhone } from '../simulatedPhone';
import type { OpenMail } from './types';

/** A browser may still be asking where to save the file. */
const DOWNLOAD_TIME = 60_000;

const follow = (link: { href: string; download?: string }) => Object.assign(document.createElement('a'), link).click();

/** A page cannot attach anything to a mail, so the person is handed the file to attach. */
export const openMail: OpenMail = async ({ recipients, subject, body, attachment }) => {
  if (readPhone('hasMailAccount') === false) throw new Error('The phone has no mail account');
  const file = URL.createObjectURL(new Blob([await files.read(attachment)], { type: 'text/plain' }));
  follow({ href: file, download: attachment.split('/').at(-1) });
  setTimeout(() => URL.revokeObjectURL(file), DOWNLOAD_TIME);
  follow({ href: `mailto:${recipients}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}` });
};
