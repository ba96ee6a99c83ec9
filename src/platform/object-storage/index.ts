import { File, UploadType } from 'expo-file-system';
import type { UploadToStorage } from './types';

export const uploadToStorage: UploadToStorage = async ({ uri, name, type }, { url, fields }, watching) => {
  const task = new File(uri).createUploadTask(url, {
    httpMethod: 'POST',
    uploadType: UploadType.MULTIPART,
    fieldName: 'file',
    mimeType: type,
    parameters: { ...fields, key: name },
    signal: watching.signal,
    onProgress: ({ bytesSent, totalBytes }) => watching.onProgress(totalBytes > 0 ? bytesSent / totalBytes : 0),
  });
  const { status, body } = await task.uploadAsync();
  return { status, text: body };
};
