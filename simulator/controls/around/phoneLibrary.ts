import { createHash } from 'node:crypto';
import {
  bytesOfItem,
  drawnItem,
  drawnItems,
  itemsOf,
  type PhoneItem,
  phoneLibraryOf,
  uriOf,
} from '../../phones/library';
import type { World } from '../../world/world';
import { control, field, optional, WrongInput } from '../control';

const described = async (item: PhoneItem) => ({
  name: item.name,
  size: item.body.size,
  sha256: createHash('sha256')
    .update(await bytesOfItem(item))
    .digest('hex'),
});

const DAY = 86_400_000;

function fill(world: World, items: readonly PhoneItem[]) {
  phoneLibraryOf(world).items = items;
  world.phones.set({ libraryVersion: world.phones.recordOf().libraryVersion + 1 });
}

/** A number that no other photo was drawn with. */
const freshNumber = (world: World) => 1_000_000 + world.phones.recordOf().libraryVersion;

function replace(world: World, name: string, change: (item: PhoneItem) => PhoneItem) {
  const items = itemsOf(world);
  const at = items.findIndex((item) => item.name === name);
  if (!items[at]) throw new WrongInput(`The phone has no photo "${name}"`);
  const changed = change(items[at]);
  fill(world, items.with(at, changed));
  return changed;
}

export const phoneLibraryControls = {
  fillPhoneLibrary: control({
    title: 'Fill the phone’s library anew',
    about: 'From today backwards, seven a day unless told, in three albums.',
    fields: {
      photos: field.count('Photos'),
      aDay: optional(field.count('A day')),
      hasVideos: optional(field.flag('Some are videos')),
    },
    run: (world, { aDay, ...filling }) => fill(world, drawnItems(world, { ...filling, aDay: aDay || undefined })),
  }),
  addPhonePhoto: control({
    title: 'Add a photo to the phone’s camera roll',
    fields: { daysAgo: optional(field.count('Taken days ago')), name: optional(field.text('Name')) },
    run(world, { daysAgo = 0, name }) {
      const drawn = drawnItem(world, freshNumber(world), Date.now() - daysAgo * DAY);
      const item = { ...drawn, albumId: 'camera', name: name || drawn.name };
      fill(
        world,
        [item, ...itemsOf(world)].sort((one, other) => other.takenAt - one.takenAt),
      );
      return described(item);
    },
  }),
  editPhonePhoto: control({
    title: 'Edit a photo of the phone',
    about: 'It keeps its name and the time when it was taken.',
    fields: { name: field.text('Name'), isOnlyTouched: optional(field.flag('Its bytes stay the same')) },
    run: (world, { name, isOnlyTouched }) =>
      described(
        replace(world, name, (item) => {
          const { id, body } = isOnlyTouched ? item : drawnItem(world, freshNumber(world), item.takenAt);
          return { ...item, id, body, edited: { firstId: item.edited?.firstId ?? item.id, at: Date.now() } };
        }),
      ),
  }),
  spoilPhonePhoto: control({
    title: 'Make a photo of the phone unreadable, or mend it',
    fields: { name: field.text('Name'), isSpoiled: field.flag('Unreadable') },
    run: (world, { name, isSpoiled }) => void replace(world, name, (item) => ({ ...item, isSpoiled })),
  }),
  readPhoneLibrary: control({
    title: 'Show the phone’s library',
    about: 'The name, size and hash of each file, the newest first.',
    fields: {},
    async run(world) {
      const all = [];
      for (const item of itemsOf(world)) all.push(await described(item));
      return all;
    },
  }),
  setNextPhoto: control({
    title: 'Hold a photo before the camera',
    about: 'It is taken the next time that the camera opens. Otherwise the browser asks for a file.',
    fields: { phone: field.phone, isCancelled: optional(field.flag('The person leaves without one')) },
    async run(world, { phone, isCancelled }) {
      if (isCancelled) return void world.phones.set({ nextPhoto: 'none' }, phone);
      const shot = drawnItem(world, Math.floor(Date.now() / 1000), Date.now());
      phoneLibraryOf(world).shot = shot;
      world.phones.set({ nextPhoto: { name: shot.name, uri: `${uriOf(shot)}?original` } }, phone);
      return described(shot);
    },
  }),
};
