// Those who meet the scenes. For each scene that they meet first, the app is launched anew.
import type { Edition } from '@/config/build';
import { newcomer, personOf } from '../../../../simulator/family';
import type { InProcess } from '../../../../simulator/inProcess';
import type { Setting, TestApp } from '../startApp';

/**
 * Taken from the simulator's own type, so a control renamed there breaks the `arrange` functions
 * here at compile time.
 */
type Controls = InProcess['controls'];

/**
 * `before` is left out because `launch` fills it: it grants the permissions and then calls
 * `arrange`. `begin` gets the running app, after 10 seconds have passed for everybody but `ada`.
 */
export interface Arranged extends Omit<Setting, 'before'> {
  /** What the world around them holds. */
  readonly arrange?: (controls: Controls, edition: Edition) => unknown;
  /** What they have done before. */
  readonly begin?: (app: TestApp) => unknown;
}

/**
 * `launch` compares a person with this very object, so entries must use `ada` itself. An equal
 * copy would get the 10 second wait, and a set-up would move on meanwhile.
 */
export const ada = personOf('ada@example.com');

async function addAda(controls: Controls) {
  await controls.addPerson({ email: ada.email, firstName: 'Ada' });
  await controls.setBoxState({ isAtHome: false });
  await controls.setPeripheral({ isAdvertising: false });
}

/**
 * Handed over as an `arrange` or called after `addAda`. It returns the control's promise, so that
 * the launch waits for the box in both cases.
 */
const unpackBox = (controls: Controls, edition: Edition) =>
  edition === 'ulo' ? controls.unpackBox() : controls.addNewBox();

/** Agrees to the terms, and closes the notice above the list. */
const enterApps = ({ actions: { sci, settingsActions }, dispatch }: TestApp) =>
  dispatch(settingsActions.onTermsOfServiceShow(false), sci.onInfoPopupShown());

/**
 * Needs a session, for it reads the current device from the state, and so belongs in `begin`. The
 * target comes before the switch, so that the backup is not turned on without one.
 */
async function switchBackupOn({ actions, dispatch, state }: TestApp) {
  const { onAutoBackupSet, onSetBackupToDevice } = actions.backupActions;
  const deviceId = state.session.currentDeviceID;
  await dispatch(onSetBackupToDevice({ deviceId, rootId: 'root' }), onAutoBackupSet(true));
}

/**
 * `satisfies` checks each entry but keeps the keys, from which `Who` is made, so a misspelt person
 * in `ways.ts` does not compile. No key may equal the name of a scene: `from in PEOPLE` tells the
 * two apart.
 */
const people = {
  'the owner': {
    async arrange(controls) {
      await controls.addNeighbours({ withShares: true });
      // Three requests, because the ways use them up: Bo's is opened or rejected, Cy's is
      // approved, and Di's meets a 404.
      for (const firstName of ['Bo', 'Cy', 'Di'])
        await controls.askToJoin({ person: `${firstName}@example.com`.toLowerCase(), firstName });
      await controls.addAlbum({ name: 'Lake', photos: 2, albums: 5 });
      await controls.addPosts({ photos: 1 });
      await controls.fillPhoneLibrary({ photos: 3 });
      await controls.setDrive({ isPlugged: true });
      await controls.setHardware({ diskMode: 'mirror' });
    },
    async begin(app) {
      await enterApps(app);
      await switchBackupOn(app);
    },
  },
  'the owner of a further box': { arrange: unpackBox },
  'the owner of an early box': {
    arrange: (controls) => controls.setGeneration({ generation: 'first' }),
    begin: enterApps,
  },
  'the owner of a full box': {
    async arrange(controls) {
      await controls.fillPhoneLibrary({ photos: 1 });
      await controls.setCapacity({ bytes: 0 });
    },
  },
  'the owner of a box with a weak signal': {
    async arrange(controls) {
      await controls.closeWay({ way: 'name' });
      await controls.setHardware({ signal: 5 });
    },
  },
  'the owner of several backups': {
    arrange: (controls) => controls.addDuplicateFolders({ name: 'iPhone of Ada Camera Roll Backup' }),
    begin: switchBackupOn,
  },
  'the owner with a passcode': {
    begin({ phone, actions, dispatch }) {
      // The passcode is stored before the action reports it as set, so that whatever follows the
      // action can find it.
      phone.storage.set('vault:passcode_cirrova', '0417');
      return dispatch(actions.settingsActions.onPassCodeSet());
    },
  },
  'the owner with a new phone': { showsPrompts: true, arrange: (controls) => controls.leaveOwnerAlone() },
  'somebody of a family with a new phone': { showsPrompts: true },
  'somebody in Germany': { arrange: (controls) => controls.setRegion({ region: 'Germany' }) },
  'somebody at the first run': { isFirstRun: true },
  'somebody who is not signed in': { person: null },
  'somebody without a name': { person: newcomer },
  'somebody without a box': { person: ada, arrange: addAda },
  'somebody with a new box': {
    person: ada,
    isFirstRun: true,
    // The box is unpacked only when `addAda` has finished, so her settings for the world are in
    // place first.
    arrange: (controls, edition) => addAda(controls).then(() => unpackBox(controls, edition)),
  },
  'somebody who waits for an approval': {
    person: ada,
    arrange: (controls) => controls.askToJoin({ person: ada.email, firstName: 'Ada' }),
  },
} satisfies Record<string, Arranged>;

export type Who = keyof typeof people;

/**
 * Widened to `Arranged`, so that `launch` can take `arrange` and `begin` from an entry that has
 * neither.
 */
export const PEOPLE: Readonly<Record<Who, Arranged>> = people;
