import type { World } from '../world/world';
import { cloudControls } from './around/cloud';
import { collectorControls } from './around/collector';
import { faultControls } from './around/faults';
import { notificationControls } from './around/notifications';
import { phoneLibraryControls } from './around/phoneLibrary';
import { phoneControls } from './around/phones';
import { televisionControls } from './around/television';
import { accessPointControls } from './box/accessPoint';
import { appControls } from './box/apps';
import { attachmentControls } from './box/attachment';
import { boxControls } from './box/boxes';
import { driveControls } from './box/drive';
import { peopleControls } from './box/people';
import { wifiControls } from './box/wifi';
import { albumControls } from './content/albums';
import { commentControls } from './content/comments';
import { contentControls } from './content/content';
import { familyControls } from './content/family';
import { mediaControls } from './content/media';
import { mergeControls } from './content/merges';
import { sharingControls } from './content/sharing';
import { uploadControls } from './content/uploads';
import { type Control, type Input, work } from './control';

/** Every control, under the heading that it has on the control page. A new subject adds its line. */
export const subjects = {
  Boxes: boxControls,
  'Setting up a box': attachmentControls,
  Content: contentControls,
  Albums: albumControls,
  Family: familyControls,
  'Comments and likes': commentControls,
  'Videos and music': mediaControls,
  TV: televisionControls,
  Uploads: uploadControls,
  'USB drive': driveControls,
  'Duplicate backup folders': mergeControls,
  'Apps and imports': appControls,
  People: peopleControls,
  Sharing: sharingControls,
  Cloud: cloudControls,
  'Bluetooth and Wi-Fi': wifiControls,
  'A box’s own Wi-Fi and its logs': accessPointControls,
  Phones: phoneControls,
  Notifications: notificationControls,
  'Photos on the phone': phoneLibraryControls,
  'Logs, analytics and crash reports': collectorControls,
  Faults: faultControls,
} satisfies Record<string, Record<string, Control>>;

type AllOf<Union> = (Union extends unknown ? (each: Union) => void : never) extends (all: infer All) => void
  ? All
  : never;
type Table = AllOf<(typeof subjects)[keyof typeof subjects]>;

type Callable<Row> =
  Row extends Control<infer Fields, infer Result>
    ? (
        ...input: Record<never, never> extends Input<Fields> ? [input?: Input<Fields>] : [input: Input<Fields>]
      ) => Promise<Awaited<Result>>
    : never;

/** The controls as a test calls them: `await controls.closeWay({ way: 'local' })`. */
export type Controls = { readonly [Name in keyof Table]: Callable<Table[Name]> };

export const table: ReadonlyMap<string, Control> = new Map(
  Object.values(subjects).flatMap((rows) => Object.entries<Control>(rows)),
);

/** The controls of a world in this process. */
export const controlsOf = (world: World) =>
  Object.fromEntries(
    [...table].map(([name, row]) => [name, (input?: Record<string, unknown>) => work(world, row, input)]),
  ) as unknown as Controls;
