// What a box tells of its files, albums and posts. A record holds only what its request asked for.
import type { DeviceNetwork } from '../box/devices';

/** Who owns something or may use it: an account, an invited person without one, whoever has a link, or the box. */
export interface EntityRecord {
  readonly id: string;
  readonly type: 'user' | 'preUser' | 'cloudShare' | 'device';
}

export interface ReactionRecord {
  /** The kind, such as "love". */
  readonly name: string;
  readonly count: number;
  readonly entities?: readonly EntityRecord[];
}

/** What people said of a file, an album or a post. */
interface Talk {
  readonly description?: string;
  readonly commentsCount?: number;
  /** The kinds of the signed-in person's own reactions. */
  readonly myReactions?: readonly string[];
  readonly reactions?: readonly ReactionRecord[];
}

/** What the app adds to an item. */
interface Additions {
  /** Shown again when a new description is refused. */
  readonly previousDescription?: string;
  /** Its deletion is under way. Until that has ended, a listing still holds it. */
  readonly isBeingDeleted?: boolean;
  /** The box of an item that somebody else shares, and its addresses. */
  readonly deviceId?: string;
  readonly network?: DeviceNetwork;
}

interface Capture {
  /** When the picture was taken. */
  readonly date?: string;
  readonly width?: number;
  readonly height?: number;
  readonly latitude?: number;
  readonly longitude?: number;
  readonly altitude?: number;
  readonly city?: string;
  readonly province?: string;
  readonly country?: string;
}

interface ImageDetails extends Capture {
  /** Above 4 the width and the height are swapped. */
  readonly orientation?: number;
  readonly previewSourceHeight?: number;
  readonly aperture?: number;
  readonly cameraMake?: string;
  readonly cameraModel?: string;
  readonly exposureTime?: number;
  readonly focalLength?: number;
  readonly isoSpeed?: number;
}

export interface VideoDetails extends Capture {
  /** Seconds, with a fraction. */
  readonly duration?: number;
  readonly frameRate?: number;
  readonly bitRate?: number;
  readonly videoCodec?: string;
  readonly videoCodecProfile?: string;
  readonly videoCodecLevel?: number;
  readonly audioCodec?: string;
}

/** A file or folder. */
export interface FileRecord extends Talk, Additions {
  readonly id: string;
  readonly name: string;
  readonly mimeType: string;
  readonly parentID?: string;
  /** With its leading dot. */
  readonly extension?: string;
  readonly size?: number;
  readonly cTime?: string;
  readonly mTime?: string;
  /** Another one whenever the item has changed. */
  readonly eTag?: string;
  readonly image?: ImageDetails;
  readonly video?: VideoDetails;
  readonly audio?: { readonly duration?: number; readonly title?: string };
  readonly document?: { readonly creationDate?: string; readonly modifyDate?: string };
  readonly autoTags?: readonly string[];
  readonly tags?: readonly string[];
  /** Shared through a public link. */
  readonly publiclyShared?: boolean;
  /** Shared with named people. */
  readonly privatelyShared?: boolean;
  /** Shared with everybody on the box. */
  readonly sharedWithDeviceEntity?: boolean;
  /** Shared by somebody else with the signed-in person. */
  readonly sharedWithMe?: boolean;
  readonly family?: boolean;
  /** In the trash; the app sets it while a deletion is under way. */
  readonly trashed?: boolean;
  /** The hash of the content. */
  readonly custom?: string;
  /** More than one marks a live photo. */
  readonly mimeTypes?: readonly string[];
  /** "filesystem" for an item on a network file system, whose id is `storageID`. */
  readonly storageType?: string;
  readonly storageID?: string;
  /** The entries of a folder, told by the change feed. */
  readonly childCount?: number;
  /** Who added the file to an album or a post. */
  readonly creatorEntity?: EntityRecord;
}

/** An album or a post. */
export interface FileGroupRecord extends Talk, Additions {
  readonly id: string;
  readonly name: string;
  /** The cover. */
  readonly previewFile?: FileRecord;
  readonly previewFileID?: string;
  readonly count?: number;
  /** The first files only. */
  readonly files?: readonly FileRecord[];
  readonly cTime?: string;
  readonly minTime?: string;
  readonly maxTime?: string;
  /** Where an imported album comes from. */
  readonly cloudProvider?: string;
  readonly cloudFilesystemID?: string;
  readonly post?: boolean;
  readonly creatorEntity?: EntityRecord;
  /** Set by the app, so that an album may stand among files. */
  readonly mimeType?: string;
  readonly trashed?: boolean;
}

/** A post of the family feed. Its name is a single blank. */
export interface PostRecord extends FileGroupRecord {
  readonly post: true;
  readonly estMinTime?: string;
  readonly estMaxTime?: string;
}

/** Where files, albums and posts are treated alike. */
export type ItemRecord = Pick<FileRecord, 'id' | 'name'> & Partial<FileRecord & FileGroupRecord>;

/** One right on a file or an album. */
export interface PermissionRecord {
  readonly id: string;
  readonly fileGroupID?: string;
  /** The searches for permissions call the file `fileId`, everything else `fileID`. */
  readonly fileId?: string;
  readonly fileID?: string;
  readonly file?: FileRecord;
  readonly entity: EntityRecord;
  readonly value: string;
  /** Who granted it; the owner's own right was granted by nobody. */
  readonly creatorEntity?: EntityRecord;
}

/** Asks the share service for a share. Without `userIds` it is a link for anybody. */
export interface ShareRequest {
  readonly ownerId: string;
  readonly deviceId: string;
  readonly fileIds?: readonly string[];
  readonly fileGroupIds?: readonly string[];
  readonly userIds?: readonly string[];
}

export interface ShareRecord {
  /** `authId` is the id of the "cloudShare" entity that gets the rights. */
  readonly data: { readonly authId?: string; readonly url?: string };
}

export interface CommentRecord {
  readonly id: string;
  readonly text: string;
  readonly cTime: string;
  /** Later than `cTime` once the comment was changed. */
  readonly mTime?: string;
  readonly creatorEntity: EntityRecord;
}
