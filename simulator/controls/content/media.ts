/*
 * Puts sample media on a box and steers how its videos are streamed. The adding controls lay their
 * files in the person's home folder. The others work on the transcoder's state in the world, which
 * holds a verdict for each chosen video and the set of running streams.
 */
import { transcoder } from '../../box/sdk/bytes/video';
import { addSamples, lay } from '../../library/samples/household';
import { control, field, optional } from '../control';
import { homeOf, itemAt } from './content';

/**
 * The const assertion keeps the exact strings in the type, so the choice field passes on one of
 * these and not just any string.
 */
const REFUSALS = ['errUnsupportedVideoCodec', 'errResolutionTooHigh', 'errFrameRateTooHigh', 'errBusy'] as const;

export const mediaControls = {
  addSamples: control({
    title: 'Add the folder "Samples"',
    about: 'Videos of every kind, a live photo and tracks, some of them damaged.',
    fields: { box: field.box, person: field.person() },
    run: (_, { box, person }) => addSamples(box.content, homeOf(box, person), person.id),
  }),
  addPdfs: control({
    title: 'Add the folder "PDFs"',
    about: 'A manual, a broken and an empty one, and one that the password "lilac" opens.',
    fields: { box: field.box, person: field.person(), pages: optional(field.count('Pages of a long one')) },
    run: async (_, { box, person, pages }) => {
      // The writer takes long to load, and few runs need it.
      const { samplePdfs } = await import('../../library/samples/pdfs');
      lay(box.content, homeOf(box, person), person.id, { PDFs: await samplePdfs(box.content, pages) });
    },
  }),
  addMeridianPhoto: control({
    title: 'Add a photo taken at longitude 0',
    about: 'It lies in the folder "London".',
    fields: { box: field.box, person: field.person() },
    run: (_, { box, person }) => {
      const { content } = box;
      const made = { ownerId: person.id, takenAt: Date.now() };
      // The folder is made first, because the photo needs its id as parent; both share one owner
      // and one time.
      const { id: parentID } = content.create({ ...made, name: 'London', parentID: homeOf(box, person).id });
      const place = { city: 'Greenwich', province: 'London', country: 'United Kingdom' };
      content.create({ ...made, name: 'Greenwich.jpg', parentID, body: content.drawn('city', 0), place });
    },
  }),
  setProbe: control({
    title: 'Change what the box says of a video',
    about: 'What is left out is told as it is.',
    fields: {
      box: field.box,
      person: field.person(),
      item: field.text('Id or path'),
      maxResolution: optional(field.text('Greatest height (720p)')),
      optimizedAvailable: optional(field.flag('There is an optimized stream')),
      key: optional(field.choice('Refusal', REFUSALS)),
    },
    run: (world, { box, person, item, ...verdict }) => {
      // Optional inputs that were left out arrive as keys with the value undefined. They are
      // dropped, so that only what was given ends up in the verdict; false is kept, as it is an
      // answer too.
      const given = Object.entries(verdict).filter(([, value]) => value !== undefined);
      // Replaces the earlier verdict on this item as a whole: setting a height and later only a
      // refusal leaves just the refusal. A call with none of the three stores an empty verdict.
      world.state(transcoder).verdicts.set(itemAt(box, person, item).id, Object.fromEntries(given));
    },
  }),
  countStreams: control({
    title: 'Count the running streams',
    fields: {},
    run: (world) => world.state(transcoder).streams.size,
  }),
  cutStreams: control({
    title: 'Cut the running streams',
    fields: {},
    run: (world) => {
      // Passing an error makes each stream fail instead of ending as if it were complete.
      for (const stream of world.state(transcoder).streams) stream.destroy(new Error('The line went dead'));
    },
  }),
};
