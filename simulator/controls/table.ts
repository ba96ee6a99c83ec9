import type { World } from '../world/world';
import { accessPointControls } from './accessPoint';
import { albumControls } from './albums';
import { appControls } from './apps';
import { attachmentControls } from './attachment';
import { boxControls } from './boxes';
import { cloudControls } from './cloud';
import { collectorControls } from './collector';
import { commentControls } from './comments';
import { contentControls } from './content';
import { type Control, type Input, work } from './control';
import { driveControls } from './drive';
import { familyControls } from './family';
import { faultControls } from './faults';
import { mediaControls } from './media';
import { mergeControls } from './merges';
import { notificationControls } from './notifications';
import { peopleControls } from './people';
import { phoneLibraryControls } from './phoneLibrary';
import { phoneControls } from './phones';
import { sharingControls } from './sharing';
import { televisionControls } from './television';
import { uploadControls } from './uploads';
import { wifiControls } from './wifi';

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
