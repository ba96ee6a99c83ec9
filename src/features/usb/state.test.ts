import { expect, test } from 'vitest';
import { reduce } from '@/app/testing/reduce';
import { NETWORK_CONNECTIVITY_CHANGED_MSG } from '@/config/constants';
import { actions } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';
import { request } from '@/store/actions/app/requests';
import type { RootState } from '@/store/state';
import { usb as initial } from '@/store/state/box/usb';
import { NETWORK } from '@/store/types/app/connection';
import { USB } from '@/store/types/box/usb';

const after = (...told: ActionRecord[]) => told.reduce<RootState | undefined>(reduce, undefined)?.usb ?? initial;

const POLL = { activity: USB.STATUS_USB_COPY, path: USB.COPY_TO_USB };
const polled = (job: object) => request.onSuccess(job, POLL);
const network = (type: string) =>
  request.onSuccess({ type }, { activity: NETWORK.CONNECTIVITY_CHANGED, path: NETWORK_CONNECTIVITY_CHANGED_MSG });
const running = polled({ id: 'job', status: 'running', totalBytes: 9, copiedCount: 2 });
const failure = request.onError('gone', POLL);

test.each<[string, ActionRecord[], object, boolean | undefined]>([
  ['odd counts', [polled({ status: 'running', copiedCount: 2.5 })], { totalBytes: 9, filesCopied: null }, undefined],
  ['a failed poll', [failure], initial.status, true],
  [
    'a failed poll of a full drive',
    [polled({ status: 'insufficientStorage' }), failure],
    { status: 'insufficientStorage', totalBytes: 0 },
    true,
  ],
  ['no network', [network('none')], initial.status, true],
  ['an unknown network', [network('unknown')], initial.status, true],
  ['Wi-Fi', [network('wifi')], { status: 'running' }, undefined],
  ['a new drive', [actions.onesignal.onUsbDetected({ eventType: 'USB_DETECTED' })], initial.status, undefined],
])('a running job after %s', (_, told, status, isLost) => {
  const state = after(running, ...told);
  expect(state.status).toMatchObject(status);
  expect(state.opened.connectionLost).toBe(isLost);
});

test('a later page changes an entry in its place, and its ids go before those already selected', () => {
  const page = (...files: object[]) => request.onSuccess({ files }, { activity: USB.PULL_USB_FILES });
  const state = after(
    page({ id: 'a', name: 'A' }, { id: 'b', name: 'B' }, { id: 'nameless' }),
    page({ id: 'c', name: 'C' }, { id: 'a', name: 'New' }, { id: 'x', name: 'x.Trashes', extension: '.Trashes' }),
    actions.usb.onAllFilesSelected(['a', 'b']),
    actions.usb.onAllFilesSelectedPagination([{ id: 'c' }, { id: 'a' }] as never),
  );
  expect([...state.usbFiles.values()].map(({ name }) => name)).toEqual(['New', 'B', 'C']);
  expect([...state.usbSelectedFiles]).toEqual(['c', 'a', 'b']);
});
