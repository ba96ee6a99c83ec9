// The albums and posts that are being made. What is still here at a start was cut short.
import type { ActionRecord } from '@/store/actions/action';
import { oneRecord, userRecord } from './perUser';

/** By id, what a person waits for. A phone without room for a note keeps nobody from what the note is about. */
function notes<Note>(key: string) {
  const record = userRecord(key, oneRecord<Readonly<Record<string, Note>>>());
  return {
    of: async (userId: string) => (await record.get(userId)) ?? {},
    /** Yields whether it could be noted. */
    keep: (userId: string, id: string, note: Note) =>
      record
        .change(userId, (all) => ({ ...all, [id]: note }))
        .then(
          () => true,
          () => false,
        ),
    /** `change` gives nothing for a note that has served its time. */
    change: (userId: string, change: (note: Note, id: string) => Note | undefined) =>
      record
        .change(userId, (all = {}) =>
          Object.fromEntries(
            Object.entries(all).flatMap(([id, note]) => {
              const changed = change(note, id);
              return changed ? [[id, changed]] : [];
            }),
          ),
        )
        .catch(() => {}),
  };
}

export interface StoredWish {
  readonly deviceId: string;
  /** By which the person has asked for the album or the post. */
  readonly action: ActionRecord;
  readonly askedAt: number;
  /** When the box was last told of it. */
  readonly sentAt?: number;
  /** The pictures are on the phone, and go into this folder of the box. */
  readonly uploadFolder?: string;
  /** Once the box has made it. */
  readonly groupId?: string;
  /** The uploads see to its pictures. It is kept until one of them has arrived. */
  readonly isHandedOver?: boolean;
  /** What looks just the same, and was there before. */
  readonly others?: readonly string[];
  /** The person has been told that it has failed. The box may make it all the same. */
  readonly hasFailed?: boolean;
  /** They have asked for the same again. */
  readonly isReplaced?: boolean;
}

/** Until the files are on their way, and those of the phone have begun to arrive. */
export const wishes = notes<StoredWish>('groupsAskedFor');

interface Filling {
  readonly deviceId: string;
  readonly fileIds: readonly string[];
}

/** By album or post, the files of the box that are to be put into it. */
export const fillings = notes<Filling>('groupsBeingFilled');

export const handOverWish = (userId: string, groupId: string) =>
  wishes.change(userId, (wish) => (wish.groupId === groupId ? { ...wish, isHandedOver: true } : wish));

/** What follows for this album or post is stored elsewhere. */
export const fulfilWish = (userId: string, groupId: string) =>
  wishes.change(userId, (wish) => (wish.groupId === groupId ? undefined : wish));
