import type { HtmlViewProps } from './types';

export const HtmlView = ({ html, label }: HtmlViewProps) => (
  <iframe
    title={label}
    sandbox=""
    srcDoc={html}
    inert
    scrolling="no"
    style={{ width: '100%', height: '100%', border: 0, pointerEvents: 'none' }}
  />
);
