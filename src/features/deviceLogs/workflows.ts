// A set-up that keeps failing sends the box's logs by itself, over the home network and without a screen.
import { call, select } from 'typed-redux-saga';
import { getHomeLogsUrl } from '@/net/accessPoint';
import { bleLogs } from '@/net/logs/records';
import { on, reducer } from '@/store/reducer';
import { getSessionId } from '@/store/selectors';
import { uploadDeviceLogs as nothingSent } from '@/store/state/app/diagnostics';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { ONBOARDING } from '@/store/types/box/onboarding';
import { latest } from '@/store/workflows/watch';
import {
  type Archive,
  deleteArchive,
  deleteArchives,
  downloadArchive,
  newArchive,
  STORED,
  uploadArchive,
} from './archive';

export const uploadDeviceLogs = reducer(
  nothingSent,
  on(SETTINGS.SAVE_LOGS_FILE_DETAILS, (_, { payload }) => ({ logFileDetails: payload ?? {} })),
);

function postResponseIn(text: string): unknown {
  try {
    return JSON.parse(text).postResponse;
  } catch {
    return undefined;
  }
}

/** Without a reply the archive stays on the phone until the next start. */
async function handIn(archive: Archive, uri: string, sessionId: string) {
  const reply = await uploadArchive(archive).catch(() => undefined);
  if (!reply) return;
  if (reply.status === STORED) {
    const postResponse = postResponseIn(reply.text);
    bleLogs('bleUploadedDeviceLogsS3', { fileName: archive.details.name, logsUrl: { uri }, postResponse, sessionId });
  }
  await deleteArchive(archive);
}

function* pullAndSendDeviceLogs({ payload: address }: { readonly payload?: string }) {
  const sessionId = yield* select(getSessionId);
  const uri = getHomeLogsUrl(address);
  const archive = newArchive(sessionId);
  const run = new AbortController();
  try {
    yield* call(downloadArchive, uri, archive, { signal: run.signal });
  } finally {
    // A later run ends this one's download, but not an upload that has begun.
    run.abort();
  }
  void handIn(archive, uri, sessionId);
}

const watchForPullAndSendDeviceLogs = latest(ONBOARDING.SEND_DEVICE_LOGS, pullAndSendDeviceLogs);

const watchArchivesLeft = latest(REHYDRATE.DONE, function* () {
  yield* call(deleteArchives);
});

export const deviceLogsWatchers = [watchForPullAndSendDeviceLogs, watchArchivesLeft];
