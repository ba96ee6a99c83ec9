import { oneRecord, userRecord } from './perUser';

/** By album, the picture of the phone that becomes its cover once it is on the box. An upload may outlast the app. */
const covers = userRecord('awaitedAlbumCovers', oneRecord<Readonly<Record<string, string>>>());

/** Where the phone has no room to note it, the album goes without the picked cover. */
export const awaitCover = (userId: string, albumId: string, itemId: string) =>
  covers.change(userId, (awaited) => ({ ...awaited, [albumId]: itemId })).catch(() => {});

export const getAwaitedCovers = async (userId: string) => (await covers.get(userId)) ?? {};

/** The person has picked another cover since. */
export async function forgetAwaitedCover(userId: string, albumId: string) {
  const forget = ({ [albumId]: _, ...others }: Readonly<Record<string, string>> = {}) => others;
  const isAwaited = await getAwaitedCovers(userId).then(
    (awaited) => albumId in awaited,
    () => false,
  );
  if (isAwaited) await covers.change(userId, forget).catch(() => {});
}

/** Tells whether the album waits for this picture, which it then does no longer. */
export async function takeAwaitedCover(userId: string, albumId: string, itemId: string) {
  if ((await getAwaitedCovers(userId))[albumId] !== itemId) return false;
  await forgetAwaitedCover(userId, albumId);
  return true;
}
