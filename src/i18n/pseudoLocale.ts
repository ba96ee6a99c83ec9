const PLAIN = 'AEIOUYaeiouycn';
const ACCENTED = 'ÅÉÎÖÛÝåéîöûýçñ';

/** A text that can still be read, and shows at once which words of a screen are not translated and which are cut off. */
export const pseudoLocalise = (text: string): string =>
  `[${text.replace(/[AEIOUYaeiouycn]/g, (letter) => ACCENTED[PLAIN.indexOf(letter)] ?? letter)}]`;
