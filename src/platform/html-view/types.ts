/** HTML from outside, shown like a picture: it runs no script, leads nowhere and takes no press. It fills its parent. */
export interface HtmlViewProps {
  readonly html: string;
  readonly label: string;
}
