// The page to which a shared link leads. It opens without a sign-in, for as long as its items are shared.
import type { Box } from '../box/box';
import type { Call } from '../http/call';
import { serve } from '../http/content';
import { framedPage } from '../http/framedPage';
import { type Html, html } from '../http/html';
import { asDownload, json, page } from '../http/reply';
import type { Routes } from '../http/routes';
import { type Group, type Item, isGroup } from '../library/items';
import type { World } from '../world/world';
import { shares, standing } from './shares';

/** More would make the page slow. */
const MOST_SHOWN = 200;

/** A browser runs the scripts of others, as the app's own. */
const SAFE_TO_OPEN = /^(video|audio)\/|^(application\/pdf|text\/plain)$/;

/** Without it a browser takes the letters of other languages for signs. */
const typeOf = (mimeType: string) => (mimeType === 'text/plain' ? 'text/plain; charset=utf-8' : mimeType);

const STYLE = `
  main { max-width: 760px }
  .pictures { display: grid; grid-template-columns: repeat(auto-fill, minmax(max(90px, 20%), 1fr)); gap: 6px; margin-top: 20px }
  .pictures img { display: block; width: 100%; aspect-ratio: 1; object-fit: cover; border-radius: 10px }
  .whole { display: block; width: 100%; max-height: 68vh; object-fit: contain; margin-top: 20px; border-radius: 12px }
  ul { list-style: none; padding: 0; margin-top: 20px }
  li + li { border-top: 1px solid var(--line) }
  li a { display: block; padding: 12px 0; color: inherit; text-decoration: none; overflow-wrap: anywhere }
  li a:hover { color: var(--accent) }
  a:focus-visible { outline: 3px solid var(--accent); outline-offset: 2px }
  .left { margin-top: 12px }
  .hint { margin-top: 24px }
`;

interface Place {
  readonly box: Box;
  readonly item: Item | Group;
}

const filesIn = ({ box, item }: Place): readonly Item[] => {
  if (isGroup(item)) return [...item.files.keys()];
  return item.body ? [item] : [...box.content.tree.children(item)];
};

/** What a link gives access to: its items, the files of its albums, and all that lies in its folders. */
function findShared(places: readonly Place[], id: string | undefined): Place | undefined {
  for (const { box, item } of places) {
    const found = id === undefined ? undefined : box.content.tree.find(id);
    const isIn = found && (isGroup(item) ? item.files.has(found) : box.content.tree.lineOf(found).includes(item));
    if (found && isIn) return { box, item: found };
  }
  return undefined;
}

const addressOf = (authId: string, { id }: Item) => `/shares/${encodeURIComponent(authId)}/${encodeURIComponent(id)}`;

function whole(authId: string, file: Item) {
  const address = addressOf(authId, file);
  if (file.body?.footage) {
    const poster = `${address}?size=720h`;
    return html`<video class="whole" controls preload="none" poster="${poster}" src="${address}"></video>`;
  }
  return html`<img class="whole" src="${address}?size=1080h" alt="${file.name}">`;
}

const countOf = (items: number) => (items === 1 ? '1 item' : `${items} items`);

function listing(authId: string, files: readonly Item[]): Html {
  const pictures = files.filter(({ body }) => body?.picture);
  const [only] = pictures;
  if (only && files.length === 1) return whole(authId, only);
  const others = [...files.filter(({ body }) => !body), ...files.filter(({ body }) => body && !body.picture)];
  const left = Math.max(0, pictures.length - MOST_SHOWN) + Math.max(0, others.length - MOST_SHOWN);
  return html`
  ${
    pictures.length > 0 &&
    html`<div class="pictures">${pictures.slice(0, MOST_SHOWN).map((file) => {
      const address = addressOf(authId, file);
      return html`<a href="${file.body?.footage ? address : `${address}?size=1080h`}"><img src="${address}?size=480h" alt="${file.name}" loading="lazy"></a>`;
    })}</div>`
  }
  ${
    others.length > 0 &&
    html`<ul>${others
      .slice(0, MOST_SHOWN)
      .map(
        (file) => html`<li><a href="${addressOf(authId, file)}">${file.body ? '📄' : '📁'} ${file.name}</a></li>`,
      )}</ul>`
  }
  ${left > 0 && html`<p class="left">And ${countOf(left)} more.</p>`}`;
}

function sharedPage(world: World, authId: string, places: readonly Place[], sharer?: string) {
  const files = places.flatMap(filesIn);
  const [first] = places;
  const title = (places.length === 1 && first?.item.name.trim()) || 'Shared with you';
  const from = sharer ? `Shared by ${sharer}` : 'Shared with you';
  const content = html`<p>${from} · ${countOf(files.length)}</p>${listing(authId, files)}
  <p class="hint">Whoever has this link can see this, until it is removed in the app.</p>`;
  return page(framedPage({ edition: world.edition, title, content, style: STYLE }));
}

function gonePage(world: World) {
  const content = html`<p>Its owner no longer shares this. Ask them for a new link.</p>`;
  return page(framedPage({ edition: world.edition, title: 'This link is gone', content }), 404);
}

async function file(call: Call, { box }: Place, { name, body, takenAt }: Item) {
  if (!body) return json({ key: 'notFound' }, 404);
  const size = (['480h', '720h', '1080h'] as const).find((each) => each === call.query.get('size'));
  if (size && body.picture) {
    const source = await box.content.previews(body.picture, size);
    return serve(call, { source, type: 'image/jpeg', tag: `${body.picture.key}-${size}` });
  }
  const headers = SAFE_TO_OPEN.test(body.mimeType) ? {} : asDownload(name);
  return serve(call, { source: await body.original(takenAt), type: typeOf(body.mimeType), tag: body.key, headers });
}

export function linkRoutes(world: World): Routes {
  const find = (authId: string | undefined) => {
    const share = [...world.state(shares)].find((each) => each.authId === authId);
    const sharer = share && world.people.find(share.ownerId)?.firstName;
    return { authId: share?.authId ?? '', sharer, places: share ? standing(world, share, share.authId) : [] };
  };
  return {
    'GET /:authId': ({ params }) => {
      const { authId, sharer, places } = find(params.authId);
      return places.length > 0 ? sharedPage(world, authId, places, sharer) : gonePage(world);
    },
    'GET /:authId/:itemId': (call) => {
      const { authId, sharer, places } = find(call.params.authId);
      const place = findShared(places, call.params.itemId);
      if (!place || isGroup(place.item)) return gonePage(world);
      return place.item.body ? file(call, place, place.item) : sharedPage(world, authId, [place], sharer);
    },
  };
}
