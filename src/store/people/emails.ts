// Lists of e-mail addresses, as they are typed.

const WORD = /[^\s@[\]()<>\\,;:".]+/.source;
const DOMAIN = /\[\d{1,3}(\.\d{1,3}){3}\]|([a-z\d-]+\.)+[a-z]{2,}/.source;
const ADDRESS = new RegExp(`^(${WORD}(\\.${WORD})*|".+")@(${DOMAIN})$`, 'i');

/** Whether the whole text is one address. */
export const email = (text: string) => ADDRESS.test(text);

/** Android hands over the line ends of a pasted list, though a field of one line shows them as blanks. */
export const inOneLine = (text: string) => text.replace(/[\t\r\n]/g, ' ');

/** A comma at either end leaves an empty piece, which is no address. */
export const parseMultipleEmails = (text: string) => text.trim().split(/[ ,]+/);

export const parseMultipleEmailsPrivateShare = (text: string) =>
  text
    .trim()
    .split(/[ ,;:]+/)
    .filter(Boolean);

/** A list of addresses without those of another. What stays is as it was typed. */
export function withoutAddresses(text: string, others: string): string {
  const gone = new Set(parseMultipleEmailsPrivateShare(others.toLowerCase()));
  const entries = text.match(/[^ ,;:]+[ ,;:]*/g) ?? [];
  return entries.filter((entry) => !gone.has(entry.replace(/[ ,;:]+$/, '').toLowerCase())).join('');
}
