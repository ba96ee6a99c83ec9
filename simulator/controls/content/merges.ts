import { control, field, WrongInput } from '../control';
import { homeOf } from './content';

const FIRST_SHOT = Date.UTC(2025, 4, 1, 12);
const DAY = 86_400_000;

/** Which shot lies under which number in the folder of this phone, and in those of two others. */
const OWN = { 1: 1, 2: 2, 3: 3, 4: 4, 5: 5, 6: 6 };
const OTHERS = {
  // Four duplicates, one of them under another name, and two shots of its own, one under a name that is taken.
  'Old iPhone Camera Roll Backup': { 1: 1, 2: 2, 3: 3, 6: 7, 8: 8, 9: 4 },
  // Two duplicates, a shot that the old phone has too, and one of its own.
  'Work iPhone Camera Roll Backup': { 5: 5, 6: 6, 8: 8, 10: 10 },
};

export const mergeControls = {
  addDuplicateFolders: control({
    title: 'Add backup folders with duplicates',
    about: 'The folder of this phone, unless it is there, and those of two others: nine photos in sixteen files.',
    fields: { box: field.box, person: field.person(), name: field.text('Backup folder of this phone') },
    run: (_, { box, person, name }) => {
      const { content } = box;
      const [root, ownerId] = [homeOf(box, person), person.id];
      for (const [folderName, shots] of Object.entries({ [name]: OWN, ...OTHERS })) {
        const folder =
          content.tree.named(root, folderName) ?? content.create({ name: folderName, parentID: root.id, ownerId });
        for (const [number, shot] of Object.entries(shots)) {
          const photo = { body: content.drawn('garden', shot), takenAt: FIRST_SHOT + shot * DAY };
          content.create({ ...photo, name: `IMG_${number}.jpg`, parentID: folder.id, ownerId });
        }
      }
    },
  }),
  holdMerges: control({
    title: 'Hold clean-ups half-way',
    fields: { box: field.box, isHeld: field.flag('Held') },
    run: (_, { box, isHeld }) => {
      box.content.areMergesHeld = isHeld;
    },
  }),
  endMerge: control({
    title: 'End the running clean-up',
    fields: { box: field.box, status: field.choice('As', ['completed', 'failed', 'cancelled']) },
    run: (_, { box, status }) => {
      const merge = box.content.merges.findLast(({ isRunning }) => isRunning);
      if (!merge) throw new WrongInput('No clean-up is running');
      merge.catchUp();
      if (status === 'completed') merge.workUpTo(1);
      else merge.stop(status);
    },
  }),
};
