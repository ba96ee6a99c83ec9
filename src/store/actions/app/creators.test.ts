/*
 * Checks how some action creators lay out their arguments over `payload` and `meta`, in cases
 * where that is not plain from the call. Each row names what is carried, makes one action and
 * gives the fields expected beside its type.
 */
import { expect, test } from 'vitest';
import type { ActionRecord } from '../action';
import { onBoarding } from '../box/onboarding';
import { localytics } from './diagnostics';
import { ui } from './ui';

/**
 * Has a public key on purpose: the action must pick out the three codes and leave that key behind.
 */
const scanned = { localCode: 'l', id: 'b', securityCode: null, publicKey: 'secret' };

test.each<[what: string, made: ActionRecord, carried: object]>([
  [
    'only the codes of a box that was scanned',
    onBoarding.onConnectZephToCloud(scanned),
    {
      payload: { localCode: 'l', id: 'b', securityCode: null },
    },
  ],
  [
    'the name apart from the ids of deleted links',
    ui.onDeleteShareLinkMedia({ name: 'n', ids: ['1'] }),
    {
      payload: 'n',
      meta: ['1'],
    },
  ],
  ['no name for several links', ui.onDeleteShareLinkMedia({ ids: ['1', '2'] }), { meta: ['1', '2'] }],
  [
    'where the item of a link lies, and what it is, by their places',
    ui.onGetLinkPressed('1', 'f', 'image/png'),
    {
      payload: {
        selectedItems: '1',
        folderId: 'f',
        mimeType: 'image/png',
        fileGroupId: undefined,
        appTheme: undefined,
      },
    },
  ],
  [
    'the list on show beside the item',
    ui.onOverflowPressed('1', 'May', 'image/png', {}, { files: [] }),
    {
      payload: { id: '1', date: 'May', mimeType: 'image/png', item: {} },
      meta: { files: [] },
    },
  ],
  ['a flag that was not given', localytics.onBrowsingEnd('m'), { payload: { message: 'm', clear: false } }],
])('an action carries %s', (_, { type, ...carried }, expected) => {
  // The type is set aside before comparing. The strict comparison tells an undefined field from a
  // missing one, so the row without a name would fail on { payload: undefined, meta: ["1", "2"] }.
  expect(carried).toStrictEqual(expected);
});
