// The pages outside the app, such as help and release notes: nobody has made them yet.
import { framedPage } from '../http/framedPage';
import { html } from '../http/html';
import { page } from '../http/reply';
import type { Routes } from '../http/routes';
import type { World } from '../world/world';

const ELSEWHERE = '/simulator/elsewhere';

/** For the page of the app: sends what it opens on another host to the page below. */
export const ELSEWHERE_SCRIPT = `
  const { open } = window;
  window.open = (address, ...rest) => {
    const { protocol = '', hostname = '', href = '' } = URL.parse(address ?? '', location.href) ?? {};
    const isElsewhere = /^https?:$/.test(protocol) && ![location.hostname, 'localhost', '127.0.0.1'].includes(hostname);
    return open.call(window, isElsewhere ? '${ELSEWHERE}?address=' + encodeURIComponent(href) : address, ...rest);
  };
`;

/** What stands at an address, by its last word or the first of its host. */
const NAMES: Readonly<Record<string, string>> = {
  accounts: 'Your account',
  apps: 'The app store',
  arbitration: 'The rules of arbitration',
  cirrova: 'A page of the product',
  help: 'Help',
  knowledge: 'Help',
  landing: 'The product’s page',
  legal: 'A legal text',
  maker: 'The maker’s website',
  manuals: 'The manual',
  phone: 'Help for the phone',
  play: 'The app store',
  printers: 'The printer’s page',
  releases: 'The release notes',
  shop: 'The shop',
  support: 'Support',
  web: 'The web app',
  whats_new: 'What’s new',
};

export const elsewhereRoutes = ({ edition }: World): Routes => ({
  'GET /elsewhere': ({ query }) => {
    const address = query.get('address') ?? '';
    const [word = ''] = address.replace(/^https?:\/\/((dev|test)-)?/, '').split(/[-.]/);
    const title =
      NAMES[address.split('/').at(-1) ?? ''] ??
      NAMES[word] ??
      (address.includes(edition.website) ? 'The product’s page' : 'A page outside the app');
    const content = html`<p>This would open here:</p>
  <p style="margin: 16px 0; font-weight: 600; color: var(--ink); overflow-wrap: anywhere">${address}</p>
  <p class="hint">This is the simulator, which leaves this computer for nothing. Close this tab to go back to the app.</p>`;
    return page(framedPage({ edition, title, content }));
  },
});
