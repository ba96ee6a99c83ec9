// What a person has begun to write. It outlives its screen, which may go at any moment, until the box has it or they
// throw it away.

/** What it is for, and the item that it belongs to. A "name" is the new one of a file, a folder, a box or a person. */
export type DraftName = `${'album name' | 'comment' | 'description' | 'folder name' | 'invitation' | 'name'} ${string}`;

/** Those of the album that is being made. */
export const NEW_ALBUM_NAME = 'album name new';
export const NEW_ALBUM_DESCRIPTION = 'description new album';
/** The addresses of those who are to join the family of a box. */
export const newMembersOf = (deviceId = '') => `invitation to the family of ${deviceId}` as const;

export interface Draft {
  readonly text: string;
  /** The text that is on its way to the box. */
  readonly sent?: string;
  /** All that has been sent of it. The box may hold any of these, though the app has ended before the answer. */
  readonly everSent?: readonly string[];
  /** The text on the box that it is to replace, where somebody may have written another since. */
  readonly over?: string;
  /** The comment that is being changed. */
  readonly commentID?: string;
  /** This comment was sent. It may be there, though no answer has told so. */
  readonly isUnsure?: boolean;
  /** The person's comments that had the same text before. */
  readonly twins?: readonly string[];
  /** Waits until the field is free again. */
  readonly next?: Draft;
}

export type DraftsState = { readonly [Name in DraftName]?: Draft };

export const drafts: DraftsState = {};
