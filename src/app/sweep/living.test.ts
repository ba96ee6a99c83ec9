// Life with a box: albums, a second person, another box, the lock, and the way out.
import { getCurrentDeviceID, getMediaFiles, getToken } from '@/store/selectors';
import { applicant, owner, partner } from '../../../simulator/family';
import { type Setting, startApp } from '../testing/startApp';
import { sweep } from './sweep';

const CODE = '0417';

/** Somebody whose sign-in lies behind them, on a box with an album of the owner's. */
async function startAtHome({ before, ...setting }: Setting) {
  // Filled by the before hook while startApp runs, so it can be read only after that call has been
  // awaited.
  let album = '';
  const app = await startApp({
    ...setting,
    // The scene's own hook runs last and so finds the permission given and the album in place.
    async before(world) {
      await world.box.controls.setPermission({ name: 'photo', status: 'authorized' });
      album = await world.box.controls.addAlbum({ name: 'Summer', photos: 2 });
      await before?.(world);
    },
  });
  await app.advance(11_000);
  return { app, album, box: app.box.world.box };
}

/**
 * Used as a before hook, so the request already waits when the app opens.
 */
const askToJoin: Setting['before'] = ({ box }) => box.controls.askToJoin({ person: applicant.email });
/**
 * The presses from the main screen to the list of people, shared by the scenes that let somebody
 * in and remove somebody.
 */
const TO_THE_PEOPLE = ['Menu', 'Settings', /^Open the settings for/, /who uses/];

// Each scene starts a fresh app at home, so none depends on what another has changed. isReported
// mostly reads what the person was shown, while isDone mostly asks the box, because a toast alone
// proves nothing.
sweep([
  {
    name: 'making an album',
    editions: ['crh', 'ulo', 'pvo'],
    async begin(setting) {
      const { app, box } = await startAtHome(setting);
      // Takes the first file on the timeline that is the owner's, as its name is the label to
      // press. With no such file the name is empty.
      const name = box.content.tree.timeline.find(({ ownerId }) => ownerId === owner.id)?.name ?? '';
      return {
        app,
        async play(person) {
          await person.press('Albums', /^Create an album/i);
          // Picks the source that begins with "From your" but is not the phone, so the photo comes
          // from the box.
          await person.choose(/^From your (?!phone)/);
          await person.press(name, 'Create album');
          await person.type('Winter');
          await person.press(/^(confirm|create|next|ok)/i, /^later/i);
        },
        isReported: (person) => person.saw(/Album created/),
        // Exactly one file must be in the new album: a group named Winter that stayed empty is not
        // done.
        isDone: () => [...box.content.groups.values()].some(({ name, files }) => name === 'Winter' && files.size === 1),
      };
    },
  },
  {
    name: 'sharing an album',
    editions: ['crh', 'ulo'],
    async begin(setting) {
      const { app, album, box } = await startAtHome(setting);
      return {
        app,
        async play(person) {
          await person.press('Albums', 'Summer', 'Share album');
          await person.choose(/^Invite/);
          await person.type(partner.email);
          await person.press('Send');
        },
        // Allows for different wording: both "Invitation sent" and "Invite sent" match.
        isReported: (person) => person.saw(/Invit\w+ sent/i),
        // The right must be on this album and name the partner, so an invitation that was only
        // announced fails.
        isDone: () => box.content.rights.on(album).some(({ entity }) => entity.id === partner.id),
      };
    },
  },
  {
    name: 'sending the link of an album',
    editions: ['crh', 'pvo'],
    async begin(setting) {
      const { app, album, box } = await startAtHome(setting);
      return {
        app,
        async play(person) {
          await person.press('Albums', 'Summer', 'Share album');
          await person.choose(/^Send link/);
        },
        // The sheet opens while the box is still granting the link, so only a toast can take it back.
        isReported: async (person) =>
          (await app.controls.readReports({ kind: 'shareSheet' })).length > 0 && !person.saw(/Something went wrong/),
        // A link shows on the box as a right whose entity has the type cloudShare instead of being
        // a person.
        isDone: () => box.content.rights.on(album).some(({ entity }) => entity.type === 'cloudShare'),
      };
    },
  },
  {
    name: 'letting somebody in',
    editions: ['crh', 'ulo'],
    async begin(setting) {
      const { app, box } = await startAtHome({ ...setting, before: askToJoin });
      return {
        app,
        play: (person) => person.press(...TO_THE_PEOPLE, 'Open the request from Elin', 'Approve request'),
        isReported: (person) => person.saw(/added Elin/),
        isDone: () => box.admits(applicant.id),
      };
    },
  },
  {
    name: 'being let in',
    editions: ['crh'],
    async begin(setting) {
      const { app, box } = await startAtHome({ ...setting, person: applicant, before: askToJoin });
      return {
        app,
        async play() {
          // The approval happens on the simulator's side, behind the app's back. The refresh that
          // follows makes the app ask and find out.
          await app.controls.setMember({ person: applicant.email, status: 'APPROVED' });
          await app.dispatch(app.actions.attachmentStatus.onRefreshStarted());
        },
        // Leaving the waiting scene for any other counts as the report. Only arriving at activity,
        // with the box admitting the applicant, counts as done.
        isReported: () => app.nav.getCurrentScene() !== 'attachmentStatus',
        isDone: () => box.admits(applicant.id) && app.nav.getCurrentScene() === 'activity',
      };
    },
  },
  {
    name: 'seeing a shared album',
    editions: ['crh', 'ulo', 'pvo'],
    async begin(setting) {
      const { app, album } = await startAtHome({ ...setting, person: partner });
      // Shared after the app has started, so the album is news to the partner's app.
      await app.controls.shareItem({ item: album, receiver: partner.id, right: 'FileGroupAll' });
      return {
        app,
        async play(person) {
          await app.settle(() => app.nav.navToScene('shareTab'));
          await person.press('Open Summer');
        },
        // The album was made with two photos, so this count shows that its contents have come, not
        // just its name.
        isReported: (person) => person.saw(/2 items/),
        // Looking at an album changes nothing on the box, so there is nothing further to check.
        isDone: () => true,
      };
    },
  },
  {
    name: 'removing somebody',
    editions: ['crh'],
    async begin(setting) {
      const { app, box } = await startAtHome(setting);
      // Jonas is not on the screen before the list is opened either. Without this flag his absence
      // would count as a report before anybody had asked for the removal.
      let isAsked = false;
      return {
        app,
        async play(person) {
          await person.press(...TO_THE_PEOPLE, 'Show details for Jonas', 'Remove Jonas from the device');
          await person.answer('Yes, remove');
          isAsked = true;
        },
        isReported: (person) => isAsked && !person.sees(/Jonas/),
        isDone: () => !box.members.has(partner.id),
        removes: new RegExp(partner.id),
      };
    },
  },
  {
    name: 'being removed',
    editions: ['crh'],
    async begin(setting) {
      const { app } = await startAtHome({ ...setting, person: partner });
      // The membership ends while the app is running; the restart in play is what confronts the
      // app with it.
      await app.controls.setMember({ person: partner.id, status: 'NONE' });
      // Also serves as hasRecovered: somebody who was removed must end up without a token,
      // whatever went wrong on the way.
      const isDone = () => !app.select(getToken);
      return {
        app,
        play: () => app.restart(),
        isReported: () => app.nav.getCurrentScene() === 'landing',
        isDone,
        removes: /^the session/,
        hasRecovered: isDone,
      };
    },
  },
  {
    name: 'switching to another box',
    editions: ['crh', 'ulo', 'pvo'],
    again: /^GET/,
    async begin(setting) {
      let cabin = '';
      // The second box is added in the before hook, and its id is kept for comparison with the
      // selected one.
      const { app } = await startAtHome({
        ...setting,
        before: async ({ box }) => (cabin = (await box.controls.addBox({ name: 'Cabin', photos: 1 })).id),
      });
      return {
        app,
        play: (person) =>
          person.press(
            'Menu',
            ...(setting.edition === 'pvo' ? ['Cabin'] : ['Settings', 'Open the settings for Cabin']),
          ),
        isReported: () => app.select(getCurrentDeviceID) === cabin,
        // Cabin has one photo, while the first box has at least the two of the album. More than
        // one file therefore means that the list of the old box is still there. No list counts as
        // zero.
        isDone: () => (app.select(getMediaFiles)?.length ?? 0) <= 1,
      };
    },
  },
  {
    name: 'coming back to the locked app',
    editions: ['crh', 'ulo', 'pvo'],
    async begin(setting) {
      const { app } = await startAtHome(setting);
      const { PASSCODE } = await import('@/config/products');
      // The code must lie in the vault before onPassCodeSet tells the app that there is one.
      app.phone.storage.set(`vault:${PASSCODE}`, CODE);
      await app.dispatch(app.actions.settingsActions.onPassCodeSet());
      // The app has to go to the background first, so that play can bring it back and meet the
      // lock.
      await app.settle(() => app.phone.appState.set('background'));
      let wasLocked = false;
      return {
        app,
        async play(person) {
          await app.settle(() => app.phone.appState.set('active'));
          await app.advance(5000);
          // Noted before the code is typed. An app that never locked is not on passcodeVerify
          // either, so isReported alone would be content with it.
          wasLocked = app.nav.getCurrentScene() === 'passcodeVerify';
          // Spreading the text gives one press for each digit: 0, 4, 1, 7.
          await person.press(...CODE);
        },
        isReported: () => app.nav.getCurrentScene() !== 'passcodeVerify',
        isDone: () => wasLocked,
        hasRecovered: () => app.nav.getCurrentScene() !== 'passcodeVerify',
      };
    },
  },
  {
    name: 'signing out',
    editions: ['crh'],
    async begin(setting) {
      const { app } = await startAtHome(setting);
      await app.settle(() => app.nav.navToScene('account'));
      // Losing the token is not enough: the owner's email address must not remain in any value
      // that the phone has stored.
      const isDone = () => !app.select(getToken) && ![...app.phone.storage.values()].join().includes(owner.email);
      return {
        app,
        async play(person) {
          await person.press('Sign out');
          // Answers the question that follows the button of the same name; the sign-out needs
          // both.
          await person.answer('Sign out');
        },
        isReported: () => app.nav.getCurrentScene() === 'landing',
        isDone,
        removes: /^the session/,
        hasRecovered: isDone,
      };
    },
  },
]);
