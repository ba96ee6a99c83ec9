/*
 * Runs the whole app against a simulated box and account service and measures how often people are
 * looked up there. startFamily prepares eight people and lets the start settle; countLoaded then
 * adds up the ids in the addresses of the lookups, so one request for eight people counts as
 * eight. The tests compare that sum before and after screens, switches, a restart or a logout, and
 * delay single answers to see who shares a reading that is still under way.
 */
import { expect, test, vi } from 'vitest';
import { startApp, type TestApp } from '@/app/testing/startApp';
import { getDeviceUsersSelector, getPostsCreatorsInfo } from '@/store/selectors';
import { changeMetadata } from '../../simulator/cloud/accounts';
import { formerMember, owner, type Person, partner, personOf } from '../../simulator/family';

/**
 * As long as a finished reading stays fresh in people.ts, so moving the clock by it makes each
 * earlier one too old.
 */
const HOUR = 3_600_000;
const family = [owner, partner, ...Array.from({ length: 6 }, (_, index) => personOf(`relative${index}@example.com`))];
/**
 * The last of the six relatives: owner and partner take places 0 and 1, relative0 to relative5 the
 * places 2 to 7.
 */
const relative = family[7] as Person;
const ids = family.map(({ id }) => id);

/** All of a family of eight have a picture of 60 KB, and see the albums of the box. */
async function startFamily(edition: 'ulo' | 'crh') {
  const app = await startApp({
    edition,
    photos: 10,
    async before({ box: { world, controls } }) {
      for (const { email, id } of family) {
        // The id in front makes each picture a different one, and the padding brings it to 60,000
        // characters.
        const picture = `data:image/png;base64,${id.padEnd(60_000, 'A')}`;
        changeMetadata(world, world.people.ofEmail(email), { profile_picture_data: picture });
        if (id !== owner.id) await controls.setMember({ person: id, status: 'APPROVED' });
        if (edition === 'ulo') await controls.addPosts({ person: id, photos: 1 });
        for (const album of await controls.readAlbums({}))
          world.box.content.grant({
            on: album.id,
            entity: { id, type: 'user' },
            value: 'ReadFileGroup',
            grantedBy: owner.id,
          });
      }
    },
  });
  // Lets the lookups of the start itself pass, so that a count taken afterwards holds only what a
  // test causes.
  await app.advance(11_000);
  return app;
}

/** How many pictures of people the phone has loaded. */
const countLoaded = (app: TestApp) =>
  app.box.requests('user?userId=').flatMap(({ address }) => decodeURIComponent(address).split(',')).length;

test.each(['ulo', 'crh'] as const)('%s loads the pictures of a family of eight once at a start', async (edition) => {
  const app = await startFamily(edition);
  const { albums, familyTab, interactions, settingsActions } = app.actions;
  const visitAll = async () => {
    for (const tab of ['mediaView', 'activity'] as const) await app.settle(() => app.nav.navToScene(tab));
    await app.advance(1500);
    if (edition === 'ulo') await app.dispatch(familyTab.onRefreshFamilyTab({ isManualRefresh: false }));
    await app.dispatch(interactions.onGetCommentsCreatorInfoByAuth0Id(ids));
    for (const { id } of await app.controls.readAlbums({})) {
      await app.dispatch(albums.onOpenAlbum(id));
      await app.dispatch(albums.onGetAlbumShared());
      expect(app.state.albums.albumSharedWithUsers).toHaveLength(8);
    }
  };
  await visitAll();
  // The tabs, the comments and every album want the same eight, yet each person is asked for once.
  expect(countLoaded(app)).toBe(8);
  // By then somebody may have another picture.
  vi.setSystemTime(Date.now() + HOUR);
  // Finished readings are now over an hour old and no longer count, so this round adds eight: 8 +
  // 8 = 16.
  await visitAll();
  expect(countLoaded(app)).toBe(16);
  // Asks for all eight again although their readings are only moments old, which makes 24.
  await app.dispatch(settingsActions.onUpdateDeviceData());
  await app.advance(1000);
  expect(countLoaded(app)).toBe(24);
  // Readings are held in memory, so a new start has none and loads eight more.
  await app.restart();
  await app.advance(11_000);
  expect(countLoaded(app)).toBe(32);
});

test('who goes to and fro between their boxes has the pictures of people loaded once', async () => {
  const app = await startFamily('crh');
  const { id } = await app.controls.addBox({ photos: 1 });
  const home = app.state.session.currentDeviceID ?? '';
  for (const deviceId of [id, home, id, home]) {
    await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId }));
    await app.advance(11_000);
    expect(app.state.session.currentDeviceID).toBe(deviceId);
  }
  // Readings go by user id and not by box, and a finished one outlasts a switch, so four switches
  // add nothing.
  expect(countLoaded(app)).toBe(8);
});

test('who leaves a box for a moment because the network hangs sees its people named again', async () => {
  const app = await startFamily('crh');
  const { settingsActions } = app.actions;
  const { id } = await app.controls.addBox({ photos: 1 });
  const home = app.state.session.currentDeviceID ?? '';
  // Only the next lookup hangs, and for longer than the test lasts, so the names can't come from
  // its answer.
  await app.controls.addFault({ match: 'user?userId', delayMs: 70_000, times: 1 });
  // Needed to start the lookup that hangs: the people read at the start are still fresh and would
  // not be asked for otherwise.
  await app.dispatch(settingsActions.onUpdateDeviceData());
  await app.advance(1000);
  // Each switch begins another visit, and an unfinished reading of an earlier visit is not waited
  // for, so the people are asked for anew.
  for (const deviceId of [id, home]) {
    await app.dispatch(settingsActions.switchDevice({ deviceId }));
    await app.advance(5000);
  }
  await app.advance(5000);
  expect(app.select(getDeviceUsersSelector).filter((user) => user.user_metadata)).toHaveLength(8);
});

test('who opens the page of their family sees them as they are now, and who looks for them meanwhile waits with it', async () => {
  const app = await startFamily('ulo');
  const { familyTab, settingsActions } = app.actions;
  app.box.world.people.update(partner.id, { firstName: 'Jon' });
  await app.controls.addFault({ match: 'user?userId', delayMs: 5000, times: 1 });
  const before = countLoaded(app);
  const names = () => Object.values(app.select(getPostsCreatorsInfo)).map((person) => person?.user_metadata.first_name);
  await app.dispatch(familyTab.onFamilyTabDetailsInit());
  // The second opening and the update after it find the first reading still under way and join it,
  // which is why eight are loaded in the end and not 24.
  await app.dispatch(familyTab.onFamilyTabDetailsInit());
  await app.dispatch(settingsActions.onUpdateDeviceData());
  expect(names()).not.toContain('Jon');
  await app.advance(6000);
  expect(names()).toContain('Jon');
  expect(countLoaded(app) - before).toBe(8);
});

test('who changes their name while they are being looked up is shown with the new one from the next look on', async () => {
  const app = await startFamily('ulo');
  const { albums, familyTab, session } = app.actions;
  const [album] = await app.controls.readAlbums({});
  const old = { user_id: owner.id, email: owner.email, user_metadata: { first_name: owner.firstName } };
  // Stands for an answer made before the change of name: it carries the old one and arrives five
  // seconds later, after the change below.
  await app.controls.addFault({ match: 'user?userId', status: 200, body: { data: [old] }, delayMs: 5000, times: 1 });
  await app.dispatch(familyTab.onFamilyTabDetailsInit());
  await app.dispatch(session.onUpdateUserAccount('first_name', 'Mi'));
  await app.advance(6000);
  // Had the reading with the old name been kept, the album would show it; the fault is used up, so
  // a new lookup gets the real answer.
  await app.dispatch(albums.onOpenAlbum(album?.id ?? ''));
  await app.dispatch(albums.onGetAlbumShared());
  const own = app.state.albums.albumSharedWithUsers?.find(({ user_id }) => user_id === owner.id);
  expect(own?.user_metadata.first_name).toBe('Mi');
});

test('the next person on the phone has everybody looked up anew, also whom a late answer tells of', async () => {
  const app = await startFamily('ulo');
  await app.controls.addFault({ match: 'user?userId', delayMs: 20_000, times: 1 });
  // The former member is not among the eight already read, so this sends a request, which is still
  // open at the logout.
  await app.dispatch(app.actions.interactions.onGetCommentsCreatorInfoByAuth0Id([formerMember.id]));
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(40_000);
  expect([...app.phone.storage].filter(([, text]) => text.includes(relative.email))).toEqual([]);
  // Taken after the late answer has come, so that its request is not counted below.
  const before = countLoaded(app);
  await app.signIn(partner);
  await app.advance(11_000);
  await app.dispatch(app.actions.interactions.onGetCommentsCreatorInfoByAuth0Id([formerMember.id]));
  // Eight of the family and the former member. Had the late answer been kept past the logout, it
  // would be eight.
  expect(countLoaded(app) - before).toBe(9);
});
