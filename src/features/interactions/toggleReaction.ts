import type { SceneKey } from '@/config/sceneKeys';
import { store } from '@/store/access';
import { interactions } from '@/store/actions/content/interactions';
import { getUserId } from '@/store/selectors';
import type { FileRecord, ItemRecord } from '@/store/state/content/records';

interface Target {
  readonly item: ItemRecord;
  /** The album or post in which the item lies, when it is a file. */
  readonly groupId?: string | null;
  /** The scene that shows the item. */
  readonly path?: SceneKey | '' | null;
}

/** What the person has made of an item that is still on show as it was before the press. */
const pressed = new WeakMap<ItemRecord, readonly string[]>();

/** A person holds one reaction at most: another kind takes its place, and the same kind takes it back. */
export function toggleReaction({ item, groupId, path: scene }: Target, name: string) {
  const { id, myReactions, network } = item;
  const held = pressed.get(item) ?? myReactions ?? [];
  const path = scene ?? '';
  const userId = getUserId(store.getState());
  const url = network?.proxyURL;
  const remove = (kind: string) =>
    groupId
      ? interactions.onDeleteFileInFileGroupReaction(groupId, id, kind, path, userId, url)
      : interactions.onDeleteFileGroupReaction(id, kind, path, userId, item, url);
  const create = (kind: string) =>
    groupId
      ? interactions.onCreateFileInFileGroupReaction(groupId, id, kind, path, userId, url, item as FileRecord)
      : interactions.onCreateFileGroupReaction(id, kind, path, userId, item, url);

  pressed.set(item, held.includes(name) ? [] : [name]);
  for (const kind of held) store.dispatch(remove(kind));
  if (!held.includes(name)) store.dispatch(create(name));
}
