// What the person has just sent: likes, names and descriptions. A box may have been asked before it heard of them, so they
// are laid over its answer.
import { inTurn } from '@/storage/inTurn';
import { createChanges } from '@/store/lists/pages';
import { memory } from '@/store/memory';
import { getObjectKey } from '@/store/selectors';
import type { ItemRecord } from '@/store/state/content/records';
import { addReaction, removeReaction } from '../talk';

interface Like {
  readonly reactionName: string;
  readonly currentUserId?: string;
}

/** Counts the likes and texts that boxes have taken. */
const taken = memory(() => ({ count: 0 }));

/** To be read before a box is asked. Its answer may not know of what it takes after that. */
export const countTaken = () => taken.current.count;

/** Which of those taken it is. Infinite while it is on its way. */
interface Sent {
  place: number;
}

interface OwnLike extends Like {
  readonly isGiven: boolean;
}

/** What the box holds, for all presses that are on their way together. */
interface Held {
  isLiked: boolean;
}

/** By item, the person's last like: whether it was given or taken back. */
const ownLikes = memory(() => new Map<string, OwnLike & { readonly held: Held } & Sent>());

/** Notes what is being sent, unless the box refuses it. */
async function noted<Own>(notes: Map<string, Own & Sent>, key: string, what: Own, send: () => Promise<unknown>) {
  const own = { ...what, place: Infinity };
  notes.set(key, own);
  try {
    const result = await send();
    own.place = ++taken.current.count;
    return result;
  } catch (refusal) {
    if (notes.get(key) === own) notes.delete(key);
    throw refusal;
  }
}

/**
 * Sends a like after the earlier ones of its item. A refusal counts once the later ones are over, and only if the box then
 * holds something else than was wished for.
 */
export function sendLike(key: string, like: OwnLike, send: () => Promise<unknown>) {
  const likes = ownLikes.current;
  const earlier = likes.get(key);
  const held = earlier?.place === Infinity ? earlier.held : { isLiked: !like.isGiven };
  const inLine = (step: () => Promise<unknown>) => inTurn(`reaction ${key}`, step);

  /** Waits for the later presses, too. */
  async function untilAllAreOver() {
    const last = likes.get(key);
    await inLine(async () => {});
    if (last !== likes.get(key)) await untilAllAreOver();
  }
  async function settle() {
    try {
      await inLine(async () => {
        await send();
        held.isLiked = like.isGiven;
      });
    } catch (refusal) {
      await untilAllAreOver();
      if (held.isLiked !== like.isGiven) throw refusal;
    }
    return true;
  }
  return noted(likes, key, { ...like, held }, settle);
}

/** By kind and id, the texts that the person has given to albums, posts and files. */
const ownTexts = memory(() => new Map<string, { readonly text: string } & Sent>());

/** Sends a new name or description after the earlier ones. */
export function sendText(kind: 'name' | 'description', id: string, text: string, send: () => Promise<unknown>) {
  const key = `${kind} ${id}`;
  return noted(ownTexts.current, key, { text }, () => inTurn(key, send));
}

function withOwnTexts<Told extends ItemRecord>(record: Told, known: number): Told {
  const ownOf = (kind: string) => {
    const own = ownTexts.current.get(`${kind} ${record.id}`);
    return own && own.place > known ? own : undefined;
  };
  const [name, description] = [ownOf('name'), ownOf('description')];
  if (!name && !description) return record;
  return {
    ...record,
    ...(name && { name: name.text }),
    ...(description && { description: description.text }),
    // The box may yet refuse it.
    ...(description?.place === Infinity && { previousDescription: record.description ?? '' }),
  };
}

/** Lays over what a box has told what it had not heard when it was asked. `known` is what `countTaken` gave by then. */
type Lay<Told> = (told: Told, known: number) => Told;

/** Those of comments. */
export const writings = createChanges();

/**
 * Asks a box, and lays over its answer what the person has sent meanwhile. Of a comment nobody can tell whether the answer
 * has counted it, so then the box is asked again.
 */
export const readWithOwn = <Told>(read: () => Promise<Told>, lay: Lay<Told>): Promise<Told> =>
  writings.readSettled(async () => {
    const known = countTaken();
    return lay(await read(), known);
  });

/** Over an album, a post or a file. */
export function withOwn<Told extends ItemRecord>(told: Told, known: number, key = told.id): Told {
  const record = withOwnTexts(told, known);
  const like = ownLikes.current.get(key);
  if (!like || like.place <= known) return record;
  const { reactionName: name, currentUserId = '', isGiven } = like;
  if (!!record.myReactions?.includes(name) === isGiven) return record;
  return { ...record, ...(isGiven ? addReaction : removeReaction)(name, currentUserId)(record) };
}

/** Over the files of an album or a post. */
export const withOwnInFiles =
  (groupId: string) =>
  <Page extends { readonly files?: readonly ItemRecord[] }>(page: Page, known: number): Page =>
    page.files
      ? { ...page, files: page.files.map((file) => withOwn(file, known, getObjectKey(groupId, file.id))) }
      : page;

/** Over an album or a post and the files that come with it. */
export const withOwnInGroup = <Group extends ItemRecord>(group: Group, known: number): Group =>
  withOwnInFiles(group.id)(withOwn(group, known), known);

export const withOwnInGroups = <Page extends { readonly fileGroups: readonly ItemRecord[] }>(
  page: Page,
  known: number,
): Page => ({ ...page, fileGroups: page.fileGroups.map((group) => withOwnInGroup(group, known)) });

/** Over each answer of a batch. */
export const withOwnInBatch =
  <Content extends ItemRecord>(lay: Lay<Content>) =>
  <Batch extends { readonly results: readonly { readonly content?: Content }[] }>(
    batch: Batch,
    known: number,
  ): Batch => ({
    ...batch,
    results: batch.results.map((part) => (part.content?.id ? { ...part, content: lay(part.content, known) } : part)),
  });
