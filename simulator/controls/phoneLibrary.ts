import { createHash } from 'node:crypto';
import { bytesOfItem, drawnItem, drawnItems, itemsOf, type PhoneItem, phoneLibraryOf, uriOf } from '../phones/library';
import { control, field, optional } from './control';

const described = async (item: PhoneItem) => ({
  name: item.name,
  size: item.body.size,
  sha256: createHash('sha256')
    .update(await bytesOfItem(item))
    .digest('hex'),
});

export const phoneLibraryControls = {
  fillPhoneLibrary: control({
    title: 'Fill the phone’s library anew',
    about: 'From today backwards, seven a day unless told, in three albums.',
    fields: {
      photos: field.count('Photos'),
      aDay: optional(field.count('A day')),
      hasVideos: optional(field.flag('Some are videos')),
    },
    run(world, { aDay, ...filling }) {
      phoneLibraryOf(world).items = drawnItems(world, { ...filling, aDay: aDay || undefined });
      world.phones.set({ libraryVersion: world.phones.recordOf().libraryVersion + 1 });
    },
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
