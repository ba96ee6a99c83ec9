import { fileAt } from '../files/browserPaths';
import type { UploadToStorage } from './types';

/** Not `fetch`, which tells nothing of a body's progress. */
export const uploadToStorage: UploadToStorage = async ({ uri, name, type }, { url, fields }, watching) => {
  const file = await (await fileAt(uri)).getFile();
  const form = new FormData();
  for (const [field, value] of Object.entries({ ...fields, key: name })) form.append(field, value);
  form.append('file', file.slice(0, file.size, type), name);

  watching.signal.throwIfAborted();
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('POST', url);
    request.upload.onprogress = ({ loaded, total }) => watching.onProgress(total > 0 ? loaded / total : 0);
    request.onloadend = () => {
      if (request.status) resolve({ status: request.status, text: request.responseText });
      else reject(new Error('No reply has come'));
    };
    watching.signal.addEventListener('abort', () => request.abort());
    request.send(form);
  });
};
