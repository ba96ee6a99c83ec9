import { applicationId } from 'expo-application';
import { File } from 'expo-file-system';
import {
  clearSharedPayloads,
  getResolvedSharedPayloadsAsync,
  getSharedPayloads,
  type SharePayload,
} from 'expo-sharing';
import { Platform } from 'react-native';
import { leaveApp, onAppStateChange } from '../app-state';
import { files } from '../files';
import { onLink } from '../links';
import { createShareExtension, refusal, stage } from './shares';
import { PERMISSION_DENIED, type ShareExtension } from './types';

const isAndroid = Platform.OS === 'android';

const ownId = applicationId ?? '';

/** On the storage that all apps share, this one has a folder of its own, too. */
const isOthersOnAndroid = (path: string) =>
  /^\/(storage|sdcard)\//.test(path) && !path.toLowerCase().includes(ownId.toLowerCase());

/** All that the phone keeps for this app lies beside its documents. The way there may begin with "/private". */
const isOthersOnIPhone = (path: string) =>
  !path.includes(files.directories().documents.replace(/^\/private|[^/]+$/g, ''));

/** Another app could name a file of this one, such as its stored tokens, and have that uploaded. */
function isOfAnotherApp({ value, shareType }: SharePayload) {
  if (shareType === 'url') return false;
  const [, scheme, authority = '', path = ''] =
    /^(file|content):(?:\/\/([^/]*))?(\/.*)$/s.exec(decodeURIComponent(value)) ?? [];
  if (scheme === 'content') return !authority.includes(ownId);
  if (!scheme || path.split('/').includes('..')) return false;
  return isAndroid ? isOthersOnAndroid(path) : isOthersOnIPhone(path);
}

/**
 * For what the package has not copied to its cache. It does so under the whole name, for which Android may have no room, as a
 * name of 130 Greek letters has more than 255 bytes.
 */
async function copyLent(address: string, copy: File) {
  if (!isAndroid || address.startsWith('file:')) throw refusal(isAndroid ? PERMISSION_DENIED : 'NOT_SUPPORTED');
  await new File(address).copy(copy).catch(() => {
    throw refusal('NOT_SUPPORTED');
  });
}

async function take(payloads: readonly SharePayload[]) {
  if (payloads.length === 0 || !payloads.every(isOfAnotherApp)) throw refusal('NOT_SUPPORTED');
  const resolved = await getResolvedSharedPayloadsAsync().catch((error) => {
    throw /permission/i.test(String(error)) ? refusal(PERMISSION_DENIED) : error;
  });
  return stage(
    resolved.map(({ value, contentUri, contentMimeType, contentSize, originalName }) => ({
      name: originalName ?? '',
      mimeType: contentMimeType ?? undefined,
      size: contentSize ?? undefined,
      async copyTo(path) {
        const copy = new File(files.uri(path));
        if (!copy.parentDirectory.exists) copy.parentDirectory.create({ intermediates: true });
        const cached = contentUri?.startsWith('file:')
          ? new File(contentUri.replace(/^file:\/+/, 'file:///'))
          : undefined;
        if (cached?.exists) await cached.move(copy);
        else await copyLent(value, copy);
        return files.uri(path);
      },
    })),
  );
}

/** Whoever has gone elsewhere since the share came has opened this app by themselves, and is not led out of it again. */
let hasLeft = false;

/** Both systems open the app itself. Only Android lets it go back to the app that shared. */
export const shareExtension: ShareExtension = createShareExtension(
  (open) => {
    /** The package holds a share until it is cleared, and it is noticed in more than one way. */
    let taking: { readonly key: string } | undefined;

    function look(isAnnounced = false) {
      const payloads = getSharedPayloads();
      const key = JSON.stringify(payloads);
      // Also one that cannot be read, or the film that was given up a moment ago and is still being copied.
      const isNew = isAnnounced && !shareExtension.current();
      if (!isNew && (key === taking?.key || payloads.length === 0)) return;
      const taken = { key };
      taking = taken;
      hasLeft = false;
      open(
        take(payloads).finally(() => {
          if (taking !== taken) return;
          taking = undefined;
          if (JSON.stringify(getSharedPayloads()) === key) clearSharedPayloads();
        }),
      );
    }

    onLink((url) => url.endsWith('://expo-sharing') && look(true));
    onAppStateChange((state) => {
      hasLeft ||= state === 'background';
      if (state === 'active') look();
    });
    look();
  },
  isAndroid ? () => hasLeft || leaveApp() : undefined,
);
