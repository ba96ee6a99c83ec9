// The identity service's pictures of people: their initials, and a drawn portrait for those of the sample family.
import { family, type Person } from '../family';
import { serve } from '../http/content';
import type { Routes } from '../http/routes';
import type { World } from '../world/world';
import { notFound } from './service';

const GROUNDS = ['#3f6f9f', '#7a5c99', '#2f7d6b', '#a8562f', '#9c4668', '#5d6b2f'];

const BUST = '<path d="M18 96a30 26 0 0 1 60 0z" fill="SHIRT"/><circle cx="48" cy="44" r="19" fill="#f2c9a6"/>';
const FRINGE = '<path d="M28 44a20 22 0 0 1 40 0q-6-4-10-12q-10 9-30 12z" fill="HAIR"/>';
const FACE =
  '<g fill="#4a3428"><circle cx="41" cy="47" r="1.8"/><circle cx="55" cy="47" r="1.8"/><path d="M42 54q6 7 12 0z"/></g>';
const portrait = (ground: string, shirt: string, hair: string, behind = '') =>
  `<rect width="96" height="96" fill="${ground}"/>${behind}${BUST}${FRINGE}${FACE}`
    .replace('SHIRT', shirt)
    .replaceAll('HAIR', hair);

/** In the order of the family. */
const PORTRAITS = [
  portrait('#f6dfc4', '#c4553b', '#8a4b24', '<rect x="24" y="20" width="48" height="56" rx="24" fill="HAIR"/>'),
  portrait('#cfe3ee', '#2f5d7c', '#3b2d25'),
];

function initials(letters: string) {
  const ground = GROUNDS[[...letters].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % GROUNDS.length];
  const text = `<text x="48" y="61" font-size="38" font-family="sans-serif" text-anchor="middle" fill="#fff">${letters.toUpperCase()}</text>`;
  return `<rect width="96" height="96" fill="${ground}"/>${letters === 'default' ? BUST.replace('SHIRT', '#fff') : text}`;
}

export async function pngOf(shapes: string) {
  const { default: sharp } = await import('sharp');
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="192" height="192" viewBox="0 0 96 96">${shapes}</svg>`;
  return { source: await sharp(Buffer.from(picture)).png().toBuffer(), type: 'image/png', tag: 'avatar' };
}

export function portraitOf(world: World, { id }: Person) {
  const place = family.findIndex((person) => person.id === id);
  return PORTRAITS[place] && `${world.url}/cloud/portraits/${place}.png`;
}

/** They ask for no token. */
export const avatarRoutes: Routes = {
  'GET /initials/:letters.png': async (call) => {
    const { letters = '' } = call.params;
    if (!/^([a-z]{1,2}|default)$/.test(letters)) throw notFound('picture');
    return serve(call, await pngOf(initials(letters)));
  },
  'GET /portraits/:place.png': async (call) => {
    const shapes = PORTRAITS[Number(call.params.place)];
    if (!shapes) throw notFound('picture');
    return serve(call, await pngOf(shapes));
  },
};
