// What can be told of an album from its record alone.
import { DELIMITER } from '@/config/constants';
import type { FileGroupRecord, PermissionRecord } from '@/store/state/content/records';

type Album = Partial<FileGroupRecord>;

/** To the box a post of the family feed is an album with a single blank for a name. */
export const isPost = ({ name }: Album) => name === ' ';

/** An album made of the phone's pictures is empty until they have arrived. A marker in its name keeps it alive. */
export const isFromPhone = ({ name }: Album) => !!name?.includes(DELIMITER);

/** The new name of an album for the box. It keeps the marker until the first picture has arrived. */
export const renamed = (album: Album | undefined, name: string) =>
  album && isFromPhone(album) && !album.previewFile ? name + DELIMITER : name;

/** The box lists to everybody only the albums that they have made. */
export const isListedTo = (userId: string | undefined, { creatorEntity }: Album) =>
  !userId || !creatorEntity?.id || creatorEntity.id === userId;

/** A cloud import alone decides what is in such an album. */
export const isImported = (album?: Album) => !!(album?.cloudProvider && album.cloudFilesystemID);

export const isLink = ({ entity }: PermissionRecord) => entity?.type === 'cloudShare';

/** An album's maker always holds one permission, so it is shared once there are two. */
export const isShared = (permissions?: readonly PermissionRecord[]) => (permissions?.length ?? 0) > 1;
