// What an error's text may tell of somebody's home: the reply of a box, with the names of files, addresses, and the id of
// a box over Bluetooth. None of it may leave the phone.

/** As `requestError` writes them: within JSON, where the status follows, or taken out of it. */
const REPLY = /(?<= and body :)(?:.*(?<!\\)(?=\\*",\\*"status\\*":\d+[\\"}]*$)|.*)/gm;
const REFUSAL_OF_FILE = /(?<=creating the file\. Message: ).*(?=, statusCode: \d+$)/gm;
const URL = /\b[a-z][\w+.-]*:\/\/[^\s"']+/gi;
/** A script's address ends with a line and a column. */
const SCRIPT = /^([^?#]*).*?(:\d+:\d+\)?)$/;
/** As the phone's own network errors name them. */
const HOST = /(?<=\bhost ")[^"]+|\b\d{1,3}(?:\.\d{1,3}){3}(?::\d+)?\b/g;
/** The addresses on most mobile lines, written out or with a gap. No time of day is either. */
const LONG_ADDRESS =
  /(?<![\w:])(?:(?:[\da-f]{1,4}:){7}[\da-f]{1,4}|(?:[\da-f]{1,4}:){1,6}(?::[\da-f]{1,4}){1,6})\b(?:%\w+)?/gi;
/** As the phone's file system and the boxes name them. Blanks may belong to a name, so all before its ending goes. */
const FILE =
  /(^|["“„«:]) *[^"“„«:\n]+\.(?:jpe?g|png|gif|bmp|webp|tiff?|hei[cf]|hevc|dng|arw|cr[23]|nef|mov|mp[34]|m4[av]|3gp|avi|mkv|webm|wav|aac|flac|pdf|docx?|xlsx?|pptx?|txt|csv|zip)\b/gim;
/** An iPhone gives every device a UUID, Android tells its hardware address. */
const BLUETOOTH_ID = /\b[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}\b|\b(?:[\da-f]{2}:){5}[\da-f]{2}\b/gi;

/** A stack is of no use without its scripts, so their addresses stay, up to the query. */
const cutUrl = (url: string) => SCRIPT.exec(url)?.slice(1).join('') ?? '[address]';

export const withoutPrivateParts = (text: string): string =>
  text
    .replace(REPLY, '')
    .replace(REFUSAL_OF_FILE, '')
    .replace(URL, cutUrl)
    .replace(HOST, '[address]')
    .replace(LONG_ADDRESS, '[address]')
    .replace(FILE, '$1[file]')
    .replace(BLUETOOTH_ID, '[id]');
