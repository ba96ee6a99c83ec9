import { typeFromMimeTypeAnalytics } from '../mediaKinds';

/** The usual spelling of a flag. Some attributes have one of their own, and reports depend on it. */
export const yesOrNo = (flag: unknown) => (flag ? 'YES' : 'NO');

/** Which kinds of item are among these. Each event picks those it tells of, under labels of its own. */
export function summarizeKinds(mimeTypes: readonly (string | undefined)[]) {
  const kinds = new Set(mimeTypes.map(typeFromMimeTypeAnalytics));
  return {
    photos: yesOrNo(kinds.has('image')),
    videos: yesOrNo(kinds.has('video')),
    photosAndVideos: yesOrNo(kinds.has('image') && kinds.has('video')),
    music: yesOrNo(kinds.has('audio')),
    document: yesOrNo(kinds.has('document')),
    folders: yesOrNo(kinds.has('folder')),
    other: yesOrNo(kinds.has(undefined)),
  };
}
