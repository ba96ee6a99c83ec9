export interface Mail {
  readonly subject: string;
  readonly body: string;
  readonly recipients: string[];
  readonly ccRecipients: string[];
  readonly bccRecipients: string[];
  /** The path of one of the app's own text files. It goes under the name that it has. */
  readonly attachment: string;
}

/**
 * Opens a mail that the person sends, or not. Ends as soon as the composer is open, and fails if it does not open.
 * What goes wrong after that is told to `onError`.
 */
export type OpenMail = (mail: Mail, onError: () => void) => Promise<void>;
