// The look of the pages that people meet outside the app: signing in, a shared link, an address elsewhere.
import type { Edition } from '../editions';
import { Html, html } from './html';

const style = (accent: string) => `
  :root { color-scheme: light dark; --accent: ${accent}; --ink: #16202c; --quiet: #5b6776; --card: #fff; --line: #d5dce4; --field: #fff; --problem: #b42318;
    --sky: linear-gradient(170deg, #dbe9f6 0%, #f6e9e4 55%, #fdf3e3 100%); --hill: #9db4c8; }
  @media (prefers-color-scheme: dark) { :root { --ink: #eef2f6; --quiet: #a5b0bd; --card: #18212c; --line: #3a4756; --field: #0f161e; --problem: #ff9c8f;
    --sky: linear-gradient(170deg, #0b1424 0%, #1d2a47 60%, #4a4468 100%); --hill: #111c2e; } }
  * { box-sizing: border-box; margin: 0 }
  body { min-height: 100vh; min-height: 100dvh; display: grid; place-items: center; padding: 24px 16px 20vh; color: var(--ink); background: var(--sky) fixed;
    font: 16px/1.5 system-ui, -apple-system, "Segoe UI", Roboto, sans-serif; }
  .hills { position: fixed; inset: auto 0 0; width: 100%; height: 30vh; color: var(--hill); z-index: -1 }
  main { width: 100%; max-width: 400px; overflow-wrap: anywhere; padding: 32px 28px 28px; background: var(--card); border-radius: 20px; box-shadow: 0 24px 60px -24px rgb(10 25 45 / .45) }
  .brand { display: flex; align-items: center; gap: 10px; font-weight: 600; margin-bottom: 28px }
  .brand svg { width: 32px; height: 32px; color: var(--accent) }
  h1 { font-size: 26px; line-height: 1.2; letter-spacing: -.02em; margin-bottom: 6px }
  p { color: var(--quiet) }
  form { margin: 24px 0 20px }
  label { display: block; font-size: 14px; font-weight: 600; margin-bottom: 6px }
  input { width: 100%; height: 50px; padding: 0 14px; font: inherit; color: inherit; background: var(--field); border: 1px solid var(--line); border-radius: 12px }
  input:focus-visible, button:focus-visible { outline: 3px solid color-mix(in srgb, var(--accent) 55%, transparent); outline-offset: 1px; border-color: var(--accent) }
  button { width: 100%; height: 50px; margin-top: 14px; font: inherit; font-weight: 600; color: #fff; background: var(--accent); border: 0; border-radius: 12px; cursor: pointer }
  button:hover { filter: brightness(1.08) }
  .problem { color: var(--problem); font-size: 14px; margin-top: 6px }
  .hint { font-size: 13px; padding-top: 16px; border-top: 1px solid var(--line) }
`;

const mark =
  new Html(`<svg viewBox="0 0 32 32" aria-hidden="true"><rect x="3" y="3" width="26" height="26" rx="8" fill="currentColor"/>
  <path d="M7 22l6-8 4.5 5.5L20 16l5 6z" fill="#fff"/><circle cx="21" cy="10.5" r="2.2" fill="#fff"/></svg>`);

const hills = new Html(`<svg class="hills" viewBox="0 0 1200 300" preserveAspectRatio="none" aria-hidden="true">
  <path fill="currentColor" opacity=".35" d="M0 140 220 40 400 130 640 20 860 120 1040 50 1200 120V300H0z"/>
  <path fill="currentColor" opacity=".6" d="M0 190 180 130 380 200 600 110 820 200 1000 140 1200 200V300H0z"/>
  <path fill="currentColor" d="M0 250Q300 180 600 240T1200 220V300H0z"/></svg>`);

interface Framed {
  readonly edition: Edition;
  readonly title: string;
  readonly content: Html;
  /** What the page adds to the common style. */
  readonly style?: string;
}

export const framedPage = ({ edition, title, content, style: own = '' }: Framed): string =>
  html`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title} · ${edition.productName}</title>
<style>${new Html(style(edition.accent) + own)}</style>
${hills}
<main>
  <div class="brand">${mark}${edition.productName}</div>
  <h1>${title}</h1>
  ${content}
</main>
</html>`.text;
