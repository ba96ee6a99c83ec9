import { File, UploadType } from 'expo-file-system';
import { Asset } from 'expo-media-library';
import blobs from 'react-native-blob-util';
import { isIOS } from '@/config/checks';
import { files } from '../files';
import { OnlyInCloud, type OpenSource, type Source } from './types';

const SCHEME = 'file://';

function sourceAt(address: string): Source {
  const file = new File(address);
  if (!file.exists) throw new Error('The file is not there');
  const path = decodeURIComponent(address.slice(SCHEME.length));
  return {
    address,
    name: path.slice(path.lastIndexOf('/') + 1),
    mimeType: file.type || undefined,
    size: file.size,
    modified: file.lastModified ?? 0,
    hash: async () => (await blobs.fs.hash(path, 'sha256')).toLowerCase(),
    async send({ url, method, headers }, signal, onProgress) {
      const options = { httpMethod: method, uploadType: UploadType.BINARY_CONTENT, headers, signal, onProgress };
      return (await file.createUploadTask(url, options).uploadAsync()).status;
    },
  };
}

/** The library's own file, and no export of it, which would lose the place where a photo was taken. */
async function libraryItem(id: string): Promise<Source> {
  const asset = new Asset(id);
  const address = await asset.getUri().catch(async (failure) => {
    throw isIOS && (await asset.getIsInCloud()) ? new OnlyInCloud() : failure;
  });
  const [name, takenAt] = await Promise.all([asset.getFilename(), asset.getCreationTime()]);
  // iOS adds a fragment to the address of a video.
  return { ...sourceAt(address.replace(/#.*/, '')), name, takenAt: takenAt || undefined };
}

export const openSource: OpenSource = async (uri) => {
  if (uri.startsWith('/')) return sourceAt(files.uri(uri));
  return uri.startsWith(SCHEME) ? sourceAt(uri) : libraryItem(uri);
};
