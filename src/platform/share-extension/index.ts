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

/** Another app could name a file of this one, such as its stored tokens, and have that uploaded. */
function isOfAnotherApp({ value, shareType }: SharePayload) {
  if (shareType === 'url') return false;
  const [, scheme, authority = '', path = ''] =
    /^(file|content):(?:\/\/([^/]*))?(\/.*)$/s.exec(decodeURIComponent(value)) ?? [];
  const own = applicationId ?? '';
  if (scheme === 'content') return !authority.includes(own);
  if (!scheme || path.split('/').includes('..')) return false;
  if (isAndroid) return /^\/(storage|sdcard)\//.test(path) && !path.toLowerCase().includes(own.toLowerCase());
  return !path.includes(files.directories().documents.replace(/^\/private|[^/]+$/g, ''));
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
        // The package has copied the file to its cache, and leaves nothing there when it could not read it.
        const cached = contentUri?.startsWith('file:')
          ? new File(contentUri.replace(/^file:\/+/, 'file:///'))
          : undefined;
        if (!cached?.exists)
          throw refusal(isAndroid && value.startsWith('file:') ? PERMISSION_DENIED : 'NOT_SUPPORTED');
        const copy = new File(files.uri(path));
        if (!copy.parentDirectory.exists) copy.parentDirectory.create({ intermediates: true });
        await cached.move(copy);
        return files.uri(path);
      },
    })),
  );
}

/** Both systems open the app itself. Only Android lets it go back to the app that shared. */
export const shareExtension: ShareExtension = createShareExtension(
  (open) => {
    /** The package holds a share until it is cleared, and it is noticed in more than one way. */
    let taking: string | undefined;

    function look(isAnnounced = false) {
      const payloads = getSharedPayloads();
      const key = JSON.stringify(payloads);
      const isUnreadable = isAnnounced && !shareExtension.current();
      if (key === taking || (payloads.length === 0 && !isUnreadable)) return;
      taking = key;
      open(
        take(payloads).finally(() => {
          if (taking !== key) return;
          taking = undefined;
          if (JSON.stringify(getSharedPayloads()) === key) clearSharedPayloads();
        }),
      );
    }

    onLink((url) => url.endsWith('://expo-sharing') && look(true));
    onAppStateChange((state) => state === 'active' && look());
    look();
  },
  isAndroid ? leaveApp : undefined,
);
