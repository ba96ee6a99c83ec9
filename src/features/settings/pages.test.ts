/*
 * Drives the settings page and the pages around it in a started app, with a simulated box, cloud
 * and phone behind it, and checks the screen, the current scene and the store. The helper `open`
 * starts the app and goes to a scene; its `before` hook shapes the simulated world ahead of the
 * start, while later changes go through app.controls, app.phone and `change`. Time moves through
 * app.advance, so a test can act between a request and its delayed answer. The invitation tests
 * add helpers of their own for typing addresses and picking contacts.
 */
import { fireEvent, screen, within } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startScreens } from '@/app/testing/startScreens';
import type { SceneKey } from '@/config/sceneKeys';
import { UI } from '@/store/types/app/ui';
import { newcomer, owner, partner } from '../../../simulator/family';

/**
 * `before` is taken out of the setting so that the hook below can wrap it instead of replacing it.
 */
async function open(scene: SceneKey, { before, ...setting }: Setting = {}) {
  const started = await startScreens({
    ...setting,
    async before(world) {
      // Set ahead of the caller's own hook, which can therefore still choose another status.
      await world.box.controls.setPermission({ name: 'photo', status: 'authorized' });
      await before?.(world);
    },
  });
  await started.app.settle(() => started.app.nav.navToScene(scene));
  await started.app.advance(500);
  return started;
}

/** What the controls of the list say, from the top. */
const rows = () =>
  [...screen.getByTestId('settings-list').querySelectorAll('[role="button"], [role="switch"]')].map(
    (row) => row.textContent || row.getAttribute('aria-label'),
  );

describe('the settings page', () => {
  // textContent runs the label and the text at the right of a row together, hence 'Auto backupOFF'
  // and 'LanguageEnglish'.
  const OWN = ['Auto backupOFF', 'Auto Dark Mode'];
  const LAST = ['Manage settings', 'Set passcode', 'About', 'What’s new', 'Help'];
  const ANY = expect.any(String);

  // The whole list is compared, so a row too many or out of place fails as well. 'Theme' belongs
  // to ulo alone; pvo has neither the news nor the help link, and its 'AnalyticsOFF' is the row of
  // the pip-title entry.
  test.each([
    ['crh', owner, [ANY, ANY, 'Add user', 'Add another device', ...OWN, 'LanguageEnglish', ...LAST]],
    ['ulo', partner, [ANY, ANY, 'Add another ulo', ...OWN, 'Theme', 'LanguageEnglish', ...LAST]],
    ['pvo', owner, [...OWN, 'LanguageEnglish', 'AnalyticsOFF', 'Set passcode', 'App permissions', 'About']],
  ] as const)('of %s has its own rows', async (edition, person, expected) => {
    const { app } = await open('settings', { edition, person });
    await app.advance(5000);
    expect(rows()).toEqual(expected);
  });

  test('tells of a switch of box until that is confirmed, also whoever was elsewhere meanwhile', async () => {
    const { app } = await open('settings');
    const { id: deviceId } = await app.controls.addBox({ name: 'Cabin', photos: 1 });
    const isTold = () => screen.queryByText(/now shows your content/) !== null;
    // Closes the page, lets seven seconds go by and opens it again, so a message that lived only
    // in the mounted page would be lost.
    const comeBack = async () => {
      await app.settle(() => app.nav.close('settings'));
      await app.advance(7000);
      await app.settle(() => app.nav.navToScene('settings'));
    };
    // The box was added after the app had started, so a refresh is asked for before the switch
    // names its id.
    await app.dispatch(app.actions.settingsActions.onRefreshRequested());
    await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId }));
    await comeBack();
    expect(isTold()).toBe(true);
    // Only this press may end the message: the same way out and back, which kept it a moment ago,
    // must now find it gone.
    await app.press('OK');
    await comeBack();
    expect(isTold()).toBe(false);
  });

  test('takes a quick press of its rows, but not the other half of a double tap on the menu', async () => {
    const { app } = await open('activity');
    // `detail` is the click count a browser gives with a click: 1 for a first click, 2 for the
    // second half of a double one.
    const tap = (name: string | RegExp, detail: number) =>
      app.settle(() => fireEvent.click(screen.getByRole('button', { name }), { detail }));
    await app.press('Menu');
    await tap('Settings', 1);
    // The second half of the double tap falls on a row of the page that has just opened. It must
    // not count, or the backup page would open unasked.
    await tap(/^Auto backup/, 2);
    expect(app.nav.getCurrentScene()).toBe('settings');
    // No time is advanced before this press: a page that merely ignored presses for a while after
    // opening would fail here.
    await tap(/^Language/, 1);
    expect(app.nav.getCurrentScene()).toBe('appLanguagePage');
  });

  test('offers an update, and has little to show without a name or a network', async () => {
    const { app, change } = await open('settings', {
      before: ({ box }) => box.controls.offerAppVersion({ version: '99.0.0' }),
    });
    // Indexes 0 to 3 hold the two rows at the top, 'Add user' and 'Add another device'; the update
    // is the first of the app's own entries and so follows at 4.
    expect(rows()[4]).toBe('New app version available');
    // Empty metadata leaves the user without a name. Of the buttons, only one without words and
    // 'About' may remain.
    await change({ session: { user: { user_id: owner.id, user_metadata: {} } } });
    expect(screen.getAllByRole('button').map((row) => row.textContent)).toEqual(['', 'About']);
    await app.controls.setNetwork({ type: 'none' });
    await app.advance(3000);
    // Without a network even 'About' goes, once three seconds have passed.
    expect(screen.queryByRole('button', { name: /about/i })).toBeNull();
  });

  test('follows the phone into the dark only while it is asked to', async () => {
    const { app } = await open('settings', { edition: 'ulo' });
    // Kept from before the phone turns dark, as the theme to which switching off must lead back.
    const { persistedTheme } = app.state.themeColor;
    await app.settle(() => app.phone.colorScheme.set('dark'));
    // The theme entry shows only while themeColor is not 'dark', so its absence tells that the app
    // has followed the phone.
    expect(rows()).not.toContain('Theme');
    await app.press('Auto Dark Mode', 'switch');
    // The phone is still dark here, yet the kept theme is back: with the switch off, the phone no
    // longer decides.
    expect(app.state.themeColor).toMatchObject({ themeColor: persistedTheme, autoDarkMode: false });
    await app.press('Auto Dark Mode', 'switch');
    // Switching on reads the phone's scheme at the press itself, so 'dark' is set although the
    // phone has not changed again.
    expect(app.state.themeColor).toMatchObject({ themeColor: 'dark', autoDarkMode: true });
  });

  test('lists the other boxes in order, and switches to one that can be reached', async () => {
    // Ids by name, since the simulator hands them out only when a box is added.
    const ids: Record<string, string> = {};
    const { app } = await open('settings', {
      async before({ box: { controls } }) {
        // The small letter of 'cabin' is on purpose: names are compared by character code, so it
        // has to come after 'Loft' and 'Next door'.
        for (const name of ['Attic', 'cabin', 'Loft']) ids[name] = (await controls.addBox({ name, photos: 3 })).id;
        // First by name but out of reach, so Attic must end up last.
        await controls.unplug({ box: ids.Attic });
        const { id } = await controls.addBox({ name: 'Next door', owner: newcomer.email });
        // A pending approval keeps the box in the list, while a press on it may not switch.
        await controls.setMember({ box: id, person: owner.email, status: 'PENDING_APPROVAL' });
      },
    });
    const { currentDeviceID: first } = app.state.session;
    // The two rows at the top and 'Add user' take indexes 0 to 2, so the four other boxes stand at
    // 3 to 6.
    expect(rows().slice(3, 7)).toEqual(['Loft', 'Next door', 'cabin', 'Attic']);
    for (const name of [/Attic/, /Next door/]) await app.press(name);
    // Neither the unplugged box nor the pending one may become the current one.
    expect(app.state.session.currentDeviceID).toBe(first);

    await app.press(/cabin/);
    // During the switch the list is gone and a screen that begins with 'Connecting' stands in its
    // place.
    expect([screen.queryByTestId('settings-list'), !!screen.queryByText(/^Connecting/)]).toEqual([null, true]);
    await app.advance(6000);
    const dialog = screen.getByRole('alertdialog');
    expect(dialog.textContent).toContain('from cabin');
    // getByRole throws on more than one match, so this also checks that the dialog has a single
    // button.
    await app.settle(() => fireEvent.click(within(dialog).getByRole('button')));
    expect([app.state.session.currentDeviceID, screen.queryByRole('alertdialog')]).toEqual([ids.cabin, null]);
  });

  test('minds uploads before it leaves a box, and offers the Wi-Fi settings of a ulo that is away', async () => {
    const { app, change } = await open('settings', {
      edition: 'ulo',
      async before({ box: { controls } }) {
        await controls.addBox({ name: 'Cabin', photos: 1 });
        await controls.unplug({ box: (await controls.addBox({ name: 'Attic', photos: 1 })).id });
      },
    });
    const { currentDeviceID } = app.state.session;
    // One errored file is enough to make both rows below speak of uploads instead of going on.
    const failed = { fileId: 'a', folderId: 'root', status: 'ERRORED', responseCode: 500 } as const;
    await change({ uploads: { uploadFiles: app.state.uploads.uploadFiles.set('a', failed) } });
    // Two ways to leave the box: set-up is refused by AddDevice, and the switch gets a prompt from
    // OtherDevicesList. Dismissing the alert keeps the second round from reading the first one's
    // message.
    for (const name of ['Add another ulo', /Cabin/]) {
      await app.press(name);
      expect(app.phone.alert.shown?.message).toMatch(/upload/i);
      app.phone.alert.dismiss();
    }
    expect([app.nav.getCurrentScene(), app.state.session.currentDeviceID]).toEqual(['settings', currentDeviceID]);

    // OtherDevicesList offers the Wi-Fi settings only for a box with a serialNumber. The errored
    // upload is still there, but the way for a box that is away does not ask about uploads.
    await change({ session: { devices: app.state.session.devices?.map((box) => ({ ...box, serialNumber: 'S1' })) } });
    await app.press(/Attic/);
    await app.settle(() => app.phone.alert.press('Continue'));
    expect(app.nav.getCurrentScene()).toBe('zephWiFiSettings');
  });
});

describe('inviting', () => {
  const CONTACTS = /select contacts/;
  const field = () => screen.getByRole<HTMLInputElement>('textbox');

  // The pattern takes both wordings of the button, as the editions name it differently.
  async function openForm(setting?: Setting) {
    const started = await open('settings', setting);
    const { app } = started;
    await app.press(/^Add (user|member)$/);
    return {
      ...started,
      // Replaces the whole value of the field; it does not add to what is there.
      type: (value: string) => app.settle(() => fireEvent.change(field(), { target: { value } })),
      // The arguments are the addresses of one contact: none stands for a contact without email,
      // several for one that needs a choice.
      async pick(...addresses: string[]) {
        app.phone.pickedContact = addresses;
        await app.press(CONTACTS);
      },
    };
  }

  test('sends each address once, but no member’s, and says when the cloud refuses', async () => {
    const { app, change, type } = await openForm();
    // Makes the partner a member already, so the address typed below must not be invited again.
    const familyDetails = { ...app.state.familyTab.familyDetails, deviceUsers: [{ email: partner.email } as never] };
    await change({ familyTab: { familyDetails } });
    // A semicolon does not separate, so this counts as one address, and an invalid one.
    await type('ann@example.com;bo@example.com');
    await app.press('Send invitations');
    expect(screen.getByRole('alert').textContent).toBe('Enter a valid email address');

    // Commas and spaces do separate. Of the four addresses, the repeated ann and the member drop
    // out, which leaves two invitations.
    await type(`ann@example.com, bo@example.com ann@example.com ${partner.email}`);
    await app.press('Send invitations');
    // The action is built with an empty text only to read its type.
    const sent = app.told.find(({ type }) => type === app.actions.invite.onDeviceUserEmailEntered('').type);
    expect([await app.controls.readInvitations({}), !!sent]).toEqual([['ann@example.com', 'bo@example.com'], true]);

    await app.advance(15_000);
    await app.controls.addFault({ match: '/invitation', status: 408 });
    await app.press('Add user');
    // The addresses that were sent are gone from the reopened form; the refused one further down
    // must stay.
    expect(field().value).toBe('');
    await type('cy@example.com');
    await app.press('Send invitations');
    expect(screen.queryByText(/Error sending email/)).not.toBeNull();
    expect(field().value).toBe('cy@example.com');
  });

  test('keeps the addresses until they are invited, also when the form was closed meanwhile', async () => {
    const { app, type } = await openForm();
    // Fails once and only after five seconds: that leaves time to close the form before the
    // answer, and lets the second try through.
    await app.controls.addFault({ match: '/invitation', method: 'POST', status: 403, delayMs: 5000, times: 1 });
    await type('ann@example.com');
    await app.press('Send invitations');
    await app.press('Cancel');
    await app.advance(5000);
    await app.press('Add user');
    // The refusal came while the form was closed, and the address is still there for another try.
    expect(field().value).toBe('ann@example.com');
    await app.press('Send invitations');
    expect([screen.queryByRole('textbox'), await app.controls.readInvitations({})]).toEqual([
      null,
      ['ann@example.com'],
    ]);

    await app.press('Add user');
    await type('bo@example.com');
    await app.press('Cancel');
    await app.press('Add user');
    // Unlike the refused address, one that was never sent is dropped by 'Cancel'.
    expect(field().value).toBe('');
  });

  test('that is answered late leaves what has been typed since', async () => {
    const { app, type } = await openForm();
    // Without `times`, the delay holds for both sends of this test.
    await app.controls.addFault({ match: '/invitation', method: 'POST', delayMs: 5000 });
    await type('ann@example.com');
    await app.press('Send invitations');
    await app.press('Add user');
    await type('bo@exa');
    await app.advance(5000);
    // The answer for ann arrives while half an address stands in the field, and must not clear it.
    expect(field().value).toBe('bo@exa');
    await type('bo@example.com');
    await app.press('Send invitations');
    // Typed while bo is still on its way. Once that is answered, bo is taken out of the field and
    // cy, which was not sent, stays.
    await type('bo@example.com, cy@example.com');
    await app.advance(6000);
    expect(await app.controls.readInvitations({})).toEqual(['ann@example.com', 'bo@example.com']);
    expect(field().value).toBe('cy@example.com');
  });

  // The POST is answered after 5000 ms. A pause of 0 sends again before that; a pause of 5000
  // sends when the answer is there but the list of invitations, itself delayed, is not.
  test.each([
    ['before it is answered', 0],
    ['while the invitations are listed', 5000],
  ])('that is followed by another %s reaches nobody twice', async (_, pause) => {
    const { app, type } = await openForm();
    // The list is fetched from the same path, so only the POSTs are counted.
    const mails = () => app.box.requests('/invitation').filter(({ method }) => method === 'POST');
    // Only the first POST is slow; the second is answered without this delay.
    await app.controls.addFault({ match: '/invitation', method: 'POST', delayMs: 5000, times: 1 });
    await app.controls.addFault({ match: '/invitation', method: 'GET', delayMs: 5000 });
    await type('ann@example.com');
    await app.press('Send invitations');
    await type('ann@example.com, bo@example.com');
    await app.advance(pause);
    await app.press('Send invitations');
    await app.advance(6000);
    // Exactly two POSTs, and ann is only in the first: the second send leaves out the address that
    // is under way or just invited.
    expect(mails().map(({ body }) => /ann/.test(String(body)))).toEqual([true, false]);
    expect(await app.controls.readInvitations({})).toEqual(['ann@example.com', 'bo@example.com']);
    expect(screen.queryByRole('textbox')).toBeNull();
  });

  test('takes addresses from the contacts, and on ulo reminds before it sends', async () => {
    const { app, type, pick } = await openForm({ edition: 'ulo' });
    // The phone has yet to ask, and the answer will be no. The pick then brings an alert and
    // leaves the field empty.
    await app.controls.setPermission({ name: 'contacts', status: 'undetermined', answer: 'denied' });
    await pick('ann@example.com');
    expect([app.phone.alert.shown?.title, field().value]).toEqual(['Access to contacts needed', '']);
    await app.settle(() => app.phone.alert.press('Cancel'));

    // A contact without an address gets an alert of its own.
    await pick();
    expect(app.phone.alert.shown?.title).toMatch(/email/i);
    await pick('joann@example.com');
    await pick('ann@example.com', 'ann@work.example.com');
    await app.settle(() => app.phone.sheet.choose('ann@example.com'));
    // Picked a second time, ann must not be added again.
    await pick('ann@example.com');
    expect(field().value).toBe('joann@example.com ann@example.com');

    // This replaces the field, so joann and ann are not among the invitations at the end.
    await type('bo@example.com');
    for (const address of ['cy@example.com', 'di@example.com']) await pick(address);
    // The first press brings the reminder, 'Cancel' turns it down, and the third brings it again.
    // Nothing has been sent by then; that takes 'Add members'.
    for (const name of ['Send invitations', 'Cancel', 'Send invitations']) await app.press(name);
    expect(await app.controls.readInvitations({})).toEqual([]);
    await app.press('Add members');
    expect(await app.controls.readInvitations({})).toEqual(['bo@example.com', 'di@example.com']);
  });

  test('puts a contact in the place of the name that was typed, but not of anybody else', async () => {
    const { type, pick } = await openForm();
    await type('Anna Berg');
    // The first contact takes the place of the typed name, although its address does not resemble
    // it. The second finds an address there, not a name, and is added behind it.
    for (const address of ['ab77@example.com', 'cy@example.com']) await pick(address);
    expect(field().value).toBe('ab77@example.com cy@example.com');
    // Only the name at the end gives way. A comma closes what stands before it, so 'Carl, Anna'
    // loses Anna and keeps 'Carl,'. In the last row 'di.example.com' lacks its @ but is not taken
    // for a name, so it stays to be corrected.
    for (const [typed, kept] of [
      ['bo@example.com, Anna Berg', 'bo@example.com,'],
      ['bo@example.com Anna ', 'bo@example.com'],
      ['Carl, Anna', 'Carl,'],
      ['bo@example.com di.example.com', 'bo@example.com di.example.com'],
    ] as const) {
      await type(typed);
      await pick('ab77@example.com');
      expect(field().value).toBe(`${kept} ab77@example.com`);
    }
  });
});

test('a theme is chosen with the button, and outlives a restart', async () => {
  const { app } = await open('themesPage', { edition: 'ulo' });
  await app.press('Choose color');
  // Choosing a colour only marks it: until the button is pressed, the page stays and the theme in
  // the store is not cyan.
  await app.press(/^Cyan/, 'radio');
  expect([app.nav.getCurrentScene(), app.state.themeColor.themeColor]).toEqual([
    'themesPage',
    expect.not.stringMatching('cyan'),
  ]);
  await app.press('Choose color');
  // Starting again proves that the choice was stored and not merely held in memory.
  await app.restart();
  expect(app.state.themeColor).toMatchObject({ themeColor: 'cyan', persistedTheme: 'cyan' });
});

test('a theme that is chosen after the phone has turned dark waits until it is light', async () => {
  const { app } = await open('themesPage', { edition: 'ulo' });
  await app.press(/^Cyan/, 'radio');
  // The phone turns dark between the choice and the button, so the button has to keep the colour
  // without showing it.
  await app.settle(() => app.phone.colorScheme.set('dark'));
  await app.press('Choose color');
  expect([app.nav.getCurrentScene(), app.state.themeColor.themeColor]).toEqual(['activity', 'dark']);
  // No further press is made: turning light is enough to bring out the kept colour.
  await app.settle(() => app.phone.colorScheme.set('light'));
  expect(app.state.themeColor.themeColor).toBe('cyan');
});

test('Android: who opens an app that has run since the night finds it as light as the phone', async () => {
  const { app } = await open('about');
  await app.settle(() => app.phone.colorScheme.set('dark'));
  expect(app.state.themeColor.themeColor).toBe('dark');
  // Without a window the app is not told.
  await app.settle(() => app.phone.appState.set('background'));
  // Replaces the getter instead of calling `set`, so the phone is light without having announced
  // it. The app can learn of it only by asking when it becomes active.
  app.phone.colorScheme.get = () => 'light';
  await app.settle(() => app.phone.appState.set('active'));
  expect(app.state.themeColor.themeColor).not.toBe('dark');
});

test('Android: an app that runs on speaks the new language of the phone, but keeps one that was chosen in it', async () => {
  const { app } = await open('settings', { device: { locale: 'de-CH' } });
  // Typed with a writable locale, so the language of the phone can change under the running app.
  const { device }: { device: { locale: string } } = await import('@/platform/device');
  async function comeBackIn(locale: string) {
    await app.settle(() => app.phone.appState.set('background'));
    // Changed while the app is in the background, so it is the return that has to bring the new
    // language.
    device.locale = locale;
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(3000);
    return screen.getAllByRole('heading')[0]?.textContent;
  }
  expect(await comeBackIn('fr-CH')).toBe('Réglages');
  expect(app.state.language).toBe('fr');
  // From here on the language is a choice made in the app, and the phone's change to de-CH must
  // not override it.
  await app.dispatch(app.actions.settingsActions.onSetAppLang('it'));
  expect(await comeBackIn('de-CH')).toBe('Impostazioni');
});

test('the about page mails the logs once for a double press, which also holds up the legal texts', async () => {
  const { app, toldBy } = await open('about');
  await app.press('Send app logs');
  // Both clicks fall into one step with no time advanced between them, while the first press on
  // the logs is still being dealt with.
  await app.settle(() => {
    for (const name of ['Send app logs', /licen[sc]e agreement/i])
      fireEvent.click(screen.getByRole('button', { name }));
  });
  await app.advance(3000);
  // One mail for two presses, and the licence page has not opened either.
  expect([app.phone.mails.length, app.nav.getCurrentScene()]).toEqual([1, 'about']);
  expect(await toldBy(() => app.press('Clear cache'))).toContain(app.actions.settingsActions.onClearCache().type);
  expect(app.phone.alert.shown?.title).toBe('Cache cleared');
});

test('help leads to posting a memory, but not while offline', async () => {
  const { app, toldBy } = await open('help', { edition: 'ulo' });
  // Presses the first button of the open dialog; used once offline and once online.
  const post = () =>
    app.settle(() => fireEvent.click(within(screen.getByRole('dialog')).getAllByRole('button')[0] as Element));
  await app.press('Get to know the features');
  expect(await toldBy(() => app.press(/Kinfold/))).toContain('ENGAGEMENTS_DIALOG_MOUNTED');
  await app.controls.setNetwork({ type: 'none' });
  await post();
  // Offline the press leaves the help open and explains why. The dialog stays usable too, as the
  // same press is repeated below.
  expect([app.nav.getCurrentScene(), app.phone.alert.shown?.message]).toEqual([
    'help',
    expect.stringMatching(/online/),
  ]);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(1000);
  expect(await toldBy(post)).toContain(app.actions.importItems.onShowChooseImportSource().type);
  expect(app.nav.getCurrentScene()).toBe('activity');
});

test('the back button closes a prompt of the help, then its list, and only then the help', async () => {
  const { app } = await open('help');
  // Stands for the back button of an Android phone, sent as the action the app gets for it.
  const goBack = () => app.dispatch({ type: UI.ANDROID_BACK_BUTTON, scene: 'help' } as never);
  await app.press('Get to know the features');
  await app.press(/description/i);
  expect([!!screen.queryByRole('dialog'), app.state.engagements.help.status]).toEqual([true, true]);
  await goBack();
  // Only the prompt has closed, in the store as well as on the screen; the list it was opened from
  // is still there.
  expect([!!screen.queryByRole('dialog'), app.state.engagements.help.status]).toEqual([false, false]);
  expect(screen.queryByRole('button', { name: /description/i })).not.toBeNull();
  await app.advance(1000);
  await goBack();
  // The second press folds the list and stays on the help. Only the third leaves it.
  expect([app.nav.getCurrentScene(), screen.queryByRole('button', { name: /description/i })]).toEqual(['help', null]);
  await app.advance(1000);
  await goBack();
  expect(app.nav.getCurrentScene()).toBe('activity');
});

test.each(['account', 'appLanguagePage', 'endUserLicenseAgreement', 'openSourceLicenses'] as const)(
  'who taps "Back" again because a busy phone has not answered yet leaves %s, and not the settings too',
  async (scene) => {
    const { app } = await open('settings');
    await app.settle(() => app.nav.navToScene(scene));
    await app.advance(500);
    // Looked up once and clicked twice: a new search after the first click could find the 'Back'
    // of the settings instead.
    const back = screen.getByRole('button', { name: 'Back' });
    // Both clicks go out before the app can settle, just as on a phone that is too busy to show
    // the first one's effect.
    await app.settle(() => [fireEvent.click(back), fireEvent.click(back)]);
    expect(app.nav.getCurrentScene()).toBe('settings');
  },
);
