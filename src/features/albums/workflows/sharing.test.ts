import { afterEach, describe, expect, test, vi } from 'vitest';
import { startAlbums } from '@/app/testing/starts/startAlbums';
import { getPostsCreatorsInfo } from '@/store/selectors';
import { newcomer, owner, partner } from '../../../../simulator/family';

describe('a link', () => {
  afterEach(() => void Reflect.deleteProperty(navigator, 'share'));

  async function startLinking() {
    const started = await startAlbums();
    const share = vi.fn(async () => {});
    Object.assign(navigator, { share });
    await started.openNew('Summer');
    return { ...started, share };
  }

  test('goes to the share sheet, opens the album on the box, and is gone after its removal', async () => {
    const { app, albums, onBox, share } = await startLinking();
    await app.dispatch(albums.onGetAlbumShareLink());
    const [link] = (await onBox('Summer'))?.sharedWith ?? [];
    expect(share).toHaveBeenCalledWith({ title: 'Share', text: expect.stringContaining(`/shares/${link?.id}`) });
    expect(app.state.albums.albumShared).toBe(true);

    await app.dispatch(albums.onGetAlbumShareLink());
    await app.dispatch(albums.onRemoveAlbumShareLinks());
    expect([(await onBox('Summer'))?.sharedWith, app.state.albums.albumShared]).toEqual([[], false]);
  });

  test('opens the album though the line was gone as the box was to grant it', async () => {
    const { app, albums, onBox, toasts } = await startLinking();
    await app.controls.addFault({ match: '/v1/shares/', delayMs: 1000, times: 1 });
    await app.dispatch(albums.onGetAlbumShareLink());
    await app.controls.setNetwork({ type: 'none' });
    await app.advance(8000);
    await app.controls.setNetwork({ type: 'wifi' });
    await app.advance(15_000);
    expect([(await onBox('Summer'))?.sharedWith.length, toasts()]).toEqual([1, []]);
  });

  test('is made each time that it is wanted, also while the box still grants the one before', async () => {
    const { app, albums, onBox, share } = await startLinking();
    await app.controls.addFault({ match: '/fileGroupPerms', method: 'POST', delayMs: 5000 });
    for (let times = 0; times < 2; times++) await app.dispatch(albums.onGetAlbumShareLink());
    expect(share).toHaveBeenCalledTimes(2);
    await app.advance(5000);
    expect((await onBox('Summer'))?.sharedWith).toHaveLength(2);
  });

  test('comes in one sheet for whoever asks again because nothing shows yet', async () => {
    const { app, albums, share } = await startLinking();
    await app.controls.addFault({ match: '/v1/shares/', delayMs: 6000 });
    for (const [wait, sheets] of [
      [4000, 0],
      [10_000, 1],
      [6000, 2],
    ] as const) {
      await app.dispatch(albums.onGetAlbumShareLink());
      await app.advance(wait);
      expect(share).toHaveBeenCalledTimes(sheets);
    }
  });

  test.each([true, false])(
    'that was sent to more people than the box tells at a time is taken back from all (box tells of further ones: %s)',
    async (hasPages) => {
      const { app, albums, onBox } = await startLinking();
      const { content } = app.box.world.box;
      const on = (await onBox('Summer'))?.id ?? '';
      for (let times = 0; times < 230; times++) {
        const entity = { id: `link-${times}`, type: 'cloudShare' };
        content.grant({ on, entity, value: 'ReadFileGroup', grantedBy: owner.id });
      }
      const body = { fileGroupPerms: content.rights.on(on).slice(0, 100) };
      if (!hasPages) await app.controls.addFault({ match: 'fileGroupPermsSearch', status: 200, body, times: 1 });
      await app.dispatch(albums.onRemoveAlbumShareLinks());
      expect([(await onBox('Summer'))?.sharedWith, app.state.albums.albumShared]).toEqual([[], false]);
    },
  );

  test('that is gone from the box already is found gone by its removal', async () => {
    const { app, albums, onBox } = await startLinking();
    await app.dispatch(albums.onGetAlbumShareLink());
    const { content } = app.box.world.box;
    for (const permission of content.rights.on((await onBox('Summer'))?.id ?? '')) content.revoke(permission);
    await app.dispatch(albums.onRemoveAlbumShareLinks());
    expect([(await onBox('Summer'))?.sharedWith, app.state.albums.albumShared]).toEqual([[], false]);
  });

  test('that is made while an older one is being removed stays', async () => {
    const { app, albums, onBox } = await startLinking();
    await app.dispatch(albums.onGetAlbumShareLink());
    await app.controls.addFault({ match: '/fileGroupPermsSearch', delayMs: 3000, times: 1 });
    await app.dispatch(albums.onRemoveAlbumShareLinks());
    await app.dispatch(albums.onGetAlbumShareLink());
    await app.advance(5000);
    expect([(await onBox('Summer'))?.sharedWith.length, app.state.albums.albumShared]).toEqual([1, true]);
  });

  test.each([
    ['the box still grants', { match: '/fileGroupPerms', method: 'POST' }],
    ['has no address yet', { match: '/v1/shares/' }],
  ])('that %s is gone as well after the removal', async (_, slow) => {
    const { app, albums, onBox } = await startLinking();
    await app.dispatch(albums.onGetAlbumShareLink());
    await app.controls.addFault({ ...slow, delayMs: 3000, times: 1 });
    await app.dispatch(albums.onGetAlbumShareLink());
    await app.dispatch(albums.onRemoveAlbumShareLinks());
    await app.advance(5000);
    expect([(await onBox('Summer'))?.sharedWith, app.state.albums.albumShared]).toEqual([[], false]);
  });

  test.each([
    ['the share', { match: '/v1/shares/', status: 403 }, false],
    ['a share without a link', { match: '/v1/shares/', status: 200, body: { data: {} } }, false],
    ['the permission', { match: '/fileGroupPerms', method: 'POST', status: 403 }, false],
    ['the search', { match: '/fileGroupPermsSearch', status: 403 }, true],
    ['the removal', { match: '/fileGroupPerms/', status: 403, isPart: true }, true],
  ])('that fails at %s says so', async (_, fault, isShared) => {
    const { app, albums, toasts } = await startLinking();
    await app.controls.addFault(fault);
    await app.dispatch(albums.onGetAlbumShareLink());
    await app.dispatch(albums.onRemoveAlbumShareLinks());
    expect([toasts(), app.state.albums.albumShared]).toEqual([['Something went wrong'], isShared]);
  });
});

describe('people', () => {
  async function startSharing() {
    const started = await startAlbums();
    const { app } = started;
    const id = await started.openNew('Summer');
    const { albumShare } = app.actions;
    const reload = () => app.dispatch(albumShare.onAlbumShareInit(id));
    await reload();
    return { ...started, id, albumShare, reload, people: () => app.state.albumShare.sharedWithUsersInfo };
  }

  test('two invitations and two removals at once all go through', async () => {
    const { app, albumShare, reload, people, onBox } = await startSharing();
    const twice = `${partner.email}; ${partner.email.toUpperCase()}`;
    await app.dispatch(...[twice, newcomer.email].map(albumShare.onAlbumShareAddEmails));
    expect((await onBox('Summer'))?.sharedWith).toEqual([
      { id: partner.id, type: 'user' },
      { id: newcomer.id, type: 'preUser' },
    ]);
    await reload();
    expect(people().usersWithAccess[partner.id]?.userFullName).toBe('Jonas Lindholm');

    const guests = people().fileGroupPermissions.filter(({ entity }) => entity.id !== owner.id);
    await app.dispatch(...guests.map(albumShare.onAlbumShareRemovePermission));
    expect([(await onBox('Summer'))?.sharedWith, Object.keys(people().usersWithAccess)]).toEqual([[], [owner.id]]);
  });

  test('are found behind more links than the box tells at a time', async () => {
    const { app, id: on, reload, people } = await startSharing();
    const grant = (id: string, type: string) =>
      app.box.world.box.content.grant({ on, entity: { id, type }, value: 'ReadFileGroup', grantedBy: owner.id });
    for (let times = 0; times < 230; times++) grant(`link-${times}`, 'cloudShare');
    grant(partner.id, 'user');
    await reload();
    expect(Object.keys(people().usersWithAccess)).toEqual([owner.id, partner.id]);
  });

  test('who is invited again while their access is being taken away has it', async () => {
    const { app, albumShare, reload, people, onBox } = await startSharing();
    await app.dispatch(albumShare.onAlbumShareAddEmails(partner.email));
    await reload();
    const [guest] = people().fileGroupPermissions.filter(({ entity }) => entity.id === partner.id);
    await app.controls.addFault({ match: '/invitations/', delayMs: 4000, times: 1 });
    if (guest) await app.dispatch(albumShare.onAlbumShareRemovePermission(guest));
    await app.dispatch(albumShare.onAlbumShareAddEmails(partner.email));
    await app.advance(5000);
    expect((await onBox('Summer'))?.sharedWith).toEqual([{ id: partner.id, type: 'user' }]);
  });

  test('who has access to one album is invited to another, though that page was left while a removal was slow', async () => {
    const { app, albumShare, openNew, reload, people, onBox } = await startSharing();
    await app.dispatch(albumShare.onAlbumShareAddEmails(newcomer.email));
    await reload();
    const [, guest] = people().fileGroupPermissions;
    const winter = await openNew('Winter');
    await app.dispatch(albumShare.onAlbumShareInit(winter));
    await app.dispatch(albumShare.onAlbumShareAddEmails(partner.email));
    await reload();

    await app.controls.addFault({ match: '/invitations/', delayMs: 4000, times: 1 });
    if (guest) await app.dispatch(albumShare.onAlbumShareRemovePermission(guest));
    await app.dispatch(albumShare.onAlbumShareAddEmails(partner.email));
    await app.dispatch(albumShare.onAlbumShareInit(winter));
    await app.advance(5000);
    expect((await onBox('Summer'))?.sharedWith).toEqual([{ id: partner.id, type: 'user' }]);
  });

  test.each([
    ['had been read', 0],
    ['were still being read', 4000],
  ])('who is removed leaves the album’s page too, though its people %s before the answer', async (_, trickleMs) => {
    const { app, albums, albumShare, reload, people } = await startSharing();
    await app.dispatch(albumShare.onAlbumShareAddEmails(partner.email));
    await reload();
    const [, guest] = people().fileGroupPermissions;
    await app.controls.addFault({ match: '/invitations/', delayMs: 3000, times: 1 });
    await app.controls.addFault({ match: '/fileGroupPermsSearch', trickleMs, times: 1 });
    if (guest) await app.dispatch(albumShare.onAlbumShareRemovePermission(guest));
    await app.dispatch(albums.onGetAlbumShared());
    await app.advance(6000);
    expect(app.state.albums.albumSharedWithUsers).toMatchObject([{ user_id: owner.id }]);
  });

  test('who is removed while the people are read again does not return to them', async () => {
    const { app, albumShare, reload, people } = await startSharing();
    await app.dispatch(albumShare.onAlbumShareAddEmails(partner.email));
    await reload();
    const [, guest] = people().fileGroupPermissions;
    await app.controls.addFault({ match: '/fileGroupPermsSearch', trickleMs: 4000, times: 1 });
    await reload();
    if (guest) await app.dispatch(albumShare.onAlbumShareRemovePermission(guest));
    await app.advance(5000);
    expect(people().fileGroupPermissions.map(({ entity }) => entity.id)).toEqual([owner.id]);
  });

  test('whoever opens one shared album after the other loads the pictures of its people once, and sees them each time', async () => {
    const { app, albums, albumShare, reload } = await startSharing();
    await app.dispatch(albumShare.onAlbumShareAddEmails(partner.email));
    await reload();
    const loads = () => app.box.requests('user?userId').filter(({ address }) => address.includes(partner.id)).length;
    const before = loads();
    await app.dispatch(albums.onGetAlbumShared());
    expect(loads()).toBe(before);
    expect(app.state.albums.albumSharedWithUsers).toMatchObject([{ user_id: owner.id }, { user_id: partner.id }]);
    // By the next visit they may have another.
    vi.setSystemTime(Date.now() + 3_600_000);
    await app.dispatch(albums.onGetAlbumShared());
    expect(loads()).toBe(before + 1);
  });

  test('a relative whose new name the family has seen does not get the old one back from an album', async () => {
    const { app, albums, albumShare, reload } = await startSharing();
    await app.dispatch(albumShare.onAlbumShareAddEmails(partner.email));
    await reload();
    app.box.world.people.update(partner.id, { firstName: 'Jon' });
    await app.dispatch(app.actions.familyTab.onFamilyTabDetailsInit(true));
    await app.dispatch(albums.onGetAlbumShared());
    const { [partner.id]: relative } = app.select(getPostsCreatorsInfo) ?? {};
    expect(relative?.user_metadata?.first_name).toBe('Jon');
  });

  test('an account service that leaves its list out names nobody', async () => {
    const { app, reload, people } = await startSharing();
    vi.setSystemTime(Date.now() + 3_600_000);
    app.box.answer('user?userId=', {});
    await reload();
    expect([app.takeErrors(), Object.keys(people().usersWithAccess)]).toEqual([[], []]);
  });

  test.each([
    [owner.email, undefined, 'MATCHES_CURRENT_USER'],
    [partner.email, { match: 'email=', status: 400 }, 'ERROR_ON_FETCH_USERS'],
    [partner.email, { match: '/fileGroupPerms', status: 403, isPart: true }, 'ERROR_ON_CREATE_SHARE'],
    [partner.email, { match: '/v1/shares/', status: 400 }, 'ERROR_ON_CREATE_SHARE'],
  ])('an invitation of %s that meets %o ends with %s', async (email, fault, reason) => {
    const { app, albumShare } = await startSharing();
    if (fault) await app.controls.addFault(fault);
    await app.dispatch(albumShare.onAlbumShareAddEmails(email));
    expect(app.told.findLast(({ type }) => type.startsWith('PRIVATE_SHARE'))?.payload).toBe(reason);
    expect(app.state.albums.albumShareStarted).toBe(false);
  });

  test.each([
    ['the share service', { match: '/v1/shares/', status: 403, times: 1 }],
    ['the box, for one of them,', { match: '/fileGroupPerms', status: 403, isPart: true, times: 1 }],
  ])('a second invitation tells all whom the first has not told, because %s refused', async (_, fault) => {
    const { app, albumShare, reload, id } = await startSharing();
    await app.controls.addFault(fault);
    for (let times = 0; times < 2; times++) {
      await app.dispatch(albumShare.onAlbumShareAddEmails(`${partner.email} ${newcomer.email}`));
      await reload();
    }
    const shares = (await app.controls.readShares({})).filter(({ itemIds }) => itemIds.includes(id));
    expect(shares.map(({ userIds }) => userIds)).toEqual([[partner.id, newcomer.id]]);
  });

  test.each([
    ['', undefined],
    [', though the reply is lost', { match: '/invitations/requests/', method: 'PATCH', trickleMs: 120_000, times: 1 }],
  ])('who asks for access is counted, and has it once the request is approved%s', async (_, fault) => {
    const { app, albums, albumShare, id, reload, people } = await startSharing();
    const requestAccessUrl = await app.controls.requestAccess({ person: partner.email, item: id });
    await reload();
    await app.dispatch(albums.onGetAlbumShared());
    expect(app.state.albums).toMatchObject({ albumAccessRequests: 1, albumSharedWithUsers: [{ user_id: owner.id }] });
    expect(people().usersWithAccess[partner.id]?.requestAccessUrl).toBe(requestAccessUrl);

    if (fault) await app.controls.addFault(fault);
    await app.dispatch(albumShare.onAlbumShareRequest({ requestAccessUrl, requestorId: partner.id }, 'approved'));
    if (fault) await app.advance(62_000);
    expect(people().fileGroupPermissions.map(({ entity }) => entity.id)).toEqual([owner.id, partner.id]);
    expect([people().accessRequestors, app.state.albums.albumAccessRequests]).toEqual([[], 0]);
    expect(app.state.albums.albumSharedWithUsers).toHaveLength(2);

    await app.controls.addFault({ match: '/fileGroupPermsSearch', status: 403 });
    await app.dispatch(albums.onGetAlbumShared());
    expect(app.state.albums.albumSharedWithUsers).toEqual([]);
  });

  test('who is denied access is no longer counted, and nobody asks anew who has it', async () => {
    const { app, albums, albumShare, id, reload } = await startSharing();
    const requestAccessUrl = await app.controls.requestAccess({ person: partner.email, item: id });
    await reload();
    await app.dispatch(albums.onGetAlbumShared());
    const searches = () => app.box.requests('/fileGroupPermsSearch').length;
    const before = searches();
    await app.dispatch(albumShare.onAlbumShareRequest({ requestAccessUrl, requestorId: partner.id }, 'denied'));
    expect([app.state.albums.albumAccessRequests, searches() - before]).toEqual([0, 0]);
  });
});
