import { downloadBlob, follow } from '../browserDownloads';
import { files } from '../files';
import { readPhone } from '../simulatedPhone';
import type { OpenMail } from './types';

/** A page cannot attach anything to a mail, so the person is handed the file to attach. */
export const openMail: OpenMail = async ({ recipients, subject, body, attachment }) => {
  if (readPhone('hasMailAccount') === false) throw new Error('The phone has no mail account');
  downloadBlob(new Blob([await files.read(attachment)], { type: 'text/plain' }), attachment.split('/').at(-1));
  follow({ href: `mailto:${recipients}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}` });
};
