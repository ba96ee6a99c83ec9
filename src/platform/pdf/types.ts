/** A kind and never a text: what the libraries say holds the address with its token. */
export type PdfFailure = 'password' | 'gone' | 'download' | 'unreadable';

/** Fetches a PDF once and shows it a page at a time, fitted to the width. It fills its parent. */
export interface PdfViewProps {
  readonly uri: string;
  /** What a screen reader calls it. */
  readonly label: string;
  readonly password: string;
  /** With another number the document is opened again, even with the same password. */
  readonly attempt: number;
  readonly onProgress: (bytes: number) => void;
  readonly onLoad: () => void;
  readonly onFailure: (kind: PdfFailure) => void;
}

export const failureOfStatus = (status: number): PdfFailure | undefined => {
  if (status === 404) return 'gone';
  return status >= 200 && status < 300 ? undefined : 'download';
};
