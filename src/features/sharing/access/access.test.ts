import { screen } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import { type Setting, startApp } from '@/app/testing/startApp';
import { ALBUM_MIME_TYPE, CAN_EDIT, CAN_VIEW, FOLDER_MIME_TYPE, REMOVE } from '@/config/constants';
import { t } from '@/i18n/t';
import { SWM } from '@/store/types/content/shareTab';
import { neighbour, owner } from '../../../../simulator/family';

async function start(setting: Setting = {}) {
  const app = await startApp({ photos: 6, ...setting });
  const { neighboursBox } = await app.controls.addNeighbours({ withShares: true });
  const { world } = app.box;
  return {
    app,
    next: world.boxes.get(neighboursBox) as typeof world.box,
    /** What the family's box answers the neighbour. */
    async statusForNeighbour(id: string) {
      const headers = { authorization: `Bearer ${world.tokenFor(neighbour)}` };
      return (await fetch(`${world.box.network.proxyURL}/sdk/v2/files/${id}`, { headers })).status;
    },
    toasts: app.toasts,
  };
}

describe('the access of a person', () => {
  async function startWithGuest() {
    const started = await start();
    const { app } = started;
    const [folder, inner] = [
      await app.controls.findItem({ item: 'Music' }),
      await app.controls.findItem({ item: 'Music/Lullaby.wav' }),
    ];
    const held = () => app.box.world.box.content.rights.on(folder)[0];
    const entity = { id: neighbour.id, type: 'user' } as const;
    const userInfo = { id: held()?.id ?? '', fileId: folder, entity, value: CAN_VIEW, user_metadata: {} };
    const { onChangePersonalPermissionType: change, onRemovePersonalPermissionType: remove } = app.actions.privateShare;
    return {
      ...started,
      inner,
      held,
      change: (value: typeof CAN_EDIT | typeof CAN_VIEW = CAN_EDIT) =>
        app.dispatch(change({ userInfo, itemID: folder, value })),
      removeFromInner: () => app.dispatch(remove({ userInfo, itemID: inner, value: REMOVE })),
    };
  }

  test('is changed, and taken away at the folder that gives it', async () => {
    const { inner, held, change, removeFromInner, statusForNeighbour, toasts } = await startWithGuest();
    await change();
    expect([held()?.value, await statusForNeighbour(inner)]).toEqual([CAN_EDIT, 200]);
    await removeFromInner();
    expect(await statusForNeighbour(inner)).toBe(403);
    expect(toasts()).toEqual([t('private-share-user-access-updated'), t('private-share-user-access-removed')]);
  });

  test('counts as changed though the answer is lost, and the later of two changes holds', async () => {
    const { app, held, change, toasts } = await startWithGuest();
    await app.controls.addFault({ match: '/filePerms/', method: 'POST', isCut: true, times: 1 });
    await change();
    expect([held()?.value, toasts()]).toEqual([CAN_EDIT, [t('private-share-user-access-updated')]]);
    await app.controls.addFault({ match: '/filePerms/', method: 'POST', delayMs: 3000, times: 1 });
    await change();
    await change(CAN_VIEW);
    await app.advance(4000);
    expect(held()?.value).toBe(CAN_VIEW);
  });

  test('counts as taken away though the answer is lost', async () => {
    const { app, inner, removeFromInner, statusForNeighbour, toasts } = await startWithGuest();
    await app.controls.addFault({ match: '/invitations/perms/', delayMs: 70_000, times: 1 });
    await removeFromInner();
    await app.advance(80_000);
    expect([await statusForNeighbour(inner), toasts()]).toEqual([403, [t('private-share-user-access-removed')]]);
  });

  test('that cannot be changed or taken away says so', async () => {
    const { app, change, removeFromInner, toasts } = await startWithGuest();
    for (const match of ['/filePerms/', '/invitations/perms/']) await app.controls.addFault({ match, status: 403 });
    await change();
    await removeFromInner();
    expect(toasts()).toEqual([t('private-share-user-access-updated-not'), t('private-share-user-access-removed-not')]);
  });
});

describe('a request for access', () => {
  async function startAsked(setting: Setting, link?: string) {
    const started = await start(setting);
    const { app } = started;
    const item = await app.controls.findItem({ item: 'Documents' });
    const accessPushLink = link ?? (await app.controls.requestAccess({ person: neighbour.id, item }));
    await app.dispatch(app.actions.onesignal.onShareAuthorizationRequest({ body: 'Oskar asks.', accessPushLink }));
    await app.advance(500);
    return { ...started, item };
  }

  test.each([
    ['approve', 200, 'request-approved'],
    ['deny', 403, 'request-denied'],
    ['close', 403, undefined],
  ] as const)('is answered with “%s”', async (button, status, toast) => {
    const { app, item, statusForNeighbour, toasts } = await startAsked({ screens: true });
    screen.getByText('Oskar asks.');
    await app.press(t(button));
    expect([await statusForNeighbour(item), toasts()]).toEqual([status, toast ? [t(toast)] : []]);
    await app.advance(500);
    expect([screen.queryByRole('alertdialog'), app.state.privateShare.authorizationRequestData]).toEqual([null, {}]);
  });

  test.each([
    ['approve', 200, 'request-approved'],
    ['deny', 403, 'request-denied'],
  ] as const)('counts as answered with “%s” though the reply is lost', async (button, status, toast) => {
    const { app, item, statusForNeighbour, toasts } = await startAsked({ screens: true });
    await app.controls.addFault({ match: '/invitations/requests/', method: 'PATCH', trickleMs: 120_000, times: 1 });
    await app.press(t(button));
    await app.advance(62_000);
    expect([await statusForNeighbour(item), toasts()]).toEqual([status, [t(toast)]]);
  });

  test('that the person has answered on another phone says so', async () => {
    const { app, toasts } = await startAsked({ screens: true });
    await app.controls.addFault({ match: '/invitations/requests/', method: 'PATCH', status: 404 });
    await app.press(t('approve'));
    expect([toasts(), app.state.privateShare.authorizationRequestData]).toEqual([[t('invalid-request-body')], {}]);
  });

  test.each([
    ['a foreign address', 'https://elsewhere.example.com/request', [t('request-approved-errored')]],
    ['no address', '', []],
  ])('with %s sends nothing', async (_, link, said) => {
    const { app, toasts } = await startAsked({}, link);
    const before = app.box.requests().length;
    await app.dispatch(app.actions.onesignal.onShareAuthorizationRequestAccept());
    const answers = app.box
      .requests()
      .slice(before)
      .filter(({ method }) => method === 'PATCH');
    expect([answers, toasts()]).toEqual([[], said]);
  });
});

describe('leaving what another box shares', () => {
  async function startLeaving() {
    const started = await start();
    const { app, next } = started;
    const { content } = next;
    const held = () => content.rights.heldBy(owner.id).map(({ on }) => content.find(on)?.name);
    const leave = (itemId: string, mimeType: string) =>
      app.dispatch(app.actions.sharedWithMe.onRemoveFromAccount({ itemId, mimeType, proxyURL: next.network.proxyURL }));
    const onNext = { box: next.id, person: neighbour.id };
    return { ...started, held, leave, onNext, idOf: (item: string) => app.controls.findItem({ ...onNext, item }) };
  }

  test('drops the album, the file and the folder itself, and keeps the folder above', async () => {
    const { app, next, held, leave, onNext, idOf, toasts } = await startLeaving();
    const before = held();
    await app.controls.shareItem({ ...onNext, item: 'Street party/Next year', receiver: owner.id, right: CAN_VIEW });
    await leave(await idOf('Street party/Next year'), FOLDER_MIME_TYPE);
    await leave([...next.content.groups.keys()][0] ?? '', ALBUM_MIME_TYPE);
    await app.controls.addFault({ match: '/filePerms/', method: 'DELETE', isCut: true, times: 1 });
    await leave(await idOf('Fence quote.pdf'), 'application/pdf');
    expect(before.filter((name) => !held().includes(name)).sort()).toEqual([
      'A weekend at the lake',
      'Fence quote.pdf',
    ]);
    expect(held()).toHaveLength(before.length - 2);
    expect(toasts()).toEqual([t('user-access-removed')]);
  });

  test('counts as done when the share has ended already', async () => {
    const { app, next, leave, toasts, idOf } = await startLeaving();
    const shares: [string, string][] = [
      [await idOf('Allotment'), FOLDER_MIME_TYPE],
      [[...next.content.groups.keys()][0] ?? '', ALBUM_MIME_TYPE],
    ];
    for (const [item, mimeType] of shares) {
      await app.controls.shareItem({ box: next.id, person: neighbour.id, item, receiver: owner.id });
      await leave(item, mimeType);
      expect(toasts()).toEqual([t('user-access-removed')]);
      await app.advance(10_000);
    }
  });

  test.each([
    ['a folder that is only inherited', 'Street party/Next year', undefined],
    ['a folder that its box cannot look up', 'Allotment', { match: 'useMyToken', status: 500 }],
  ])('fails for %s, and names the row', async (_, path, fault) => {
    const { app, held, leave, idOf, toasts } = await startLeaving();
    const [before, itemId] = [held(), await idOf(path)];
    if (fault) await app.controls.addFault(fault);
    await leave(itemId, FOLDER_MIME_TYPE);
    expect([held(), toasts()]).toEqual([before, ['Something went wrong']]);
    expect(app.told.find(({ type }) => type === SWM.REMOVE_FROM_ACCOUNT_ERRORED)?.meta).toEqual({ itemId });
  });
});
