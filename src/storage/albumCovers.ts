import { oneRecord, userRecord } from './perUser';

/** By album, the picture of the phone that becomes its cover once it is on the box. An upload may outlast the app. */
const covers = userRecord('awaitedAlbumCovers', oneRecord<Readonly<Record<string, string>>>());

/** Where the phone has no room to note it, the album goes without the picked cover. */
export const awaitCover = (userId: string, albumId: string, itemId: string) =>
  covers.change(userId, (awaited) => ({ ...awaited, [albumId]: itemId })).catch(() => {});

export const getAwaitedCovers = async (userId: string) => (await covers.get(userId)) ?? {};

/** What the album no longer waits for, if it did. */
export async function takeAwaitedCover(userId: string, albumId: string) {
  const itemId = await getAwaitedCovers(userId).then(
    (awaited) => awaited[albumId],
    () => undefined,
  );
  if (itemId) await covers.change(userId, ({ [albumId]: _, ...others } = {}) => others).catch(() => {});
  return itemId;
}
