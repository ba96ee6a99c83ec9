import type { Copy } from './copying';
import type { DrawnPhotos } from './drawn';
import { type Body, extensionOf, type Group, type Item, isGroup, type Talk } from './items';
import type { Merge } from './merging';
import type { Previews } from './previews';
import { type Permission, Rights } from './rights';
import type { Recordings } from './samples/recordings';
import { Tree } from './tree';

/** Names what changed, not how: whoever reads the feed is told how the thing stands by then. */
export interface Change {
  readonly target: Item | Group;
  /** Set when it was a permission on the target that changed. */
  readonly permissionId?: string;
  /** The ids of the entities that saw the target before or after. */
  readonly audience: readonly string[];
}

/** A network share of a box for offices. Its root is named by its id. */
export interface FileSystem {
  readonly name: string;
  readonly root: Item;
  readonly volID: string;
  isScanning: boolean;
}

type NewItem = Omit<Item, 'id' | 'takenAt'> & { readonly takenAt?: number };
type NewGroup = Pick<Group, 'ownerId' | 'name'> &
  Partial<Pick<Group, 'isPost' | 'cTime' | 'description' | 'coverId' | 'cloudProvider'>>;

/** How many of the newest photos are prepared. */
const PREPARED = 600;

const silence = (): Talk => ({ comments: [], loves: new Set() });

/** Everything on a box. What changes through its methods is told in the change feed; none of them asks for a right. */
export class Library {
  readonly tree = new Tree();
  readonly groups = new Map<string, Group>();
  readonly rights = new Rights(this.tree, this.groups);
  readonly changes: Change[] = [];
  copies: Copy[] = [];
  /** The milliseconds that a copy needs for each file. */
  copyPace = 250;
  /** A copy that has ended stays listed, though its owner has read of the end. */
  areCopiesKept = false;
  readonly merges: Merge[] = [];
  areMergesHeld = false;
  fileSystems: FileSystem[] = [];
  drive?: Item;
  isDriveFull = false;
  #lastId = 0;

  constructor(
    readonly previews: Previews,
    readonly drawn: DrawnPhotos,
    readonly recordings: Recordings,
    readonly idPrefix = '',
  ) {}

  newId = (kind: string): string => `${this.idPrefix}${kind}-${++this.#lastId}`;
  find = (id: string): Item | Group | undefined => this.tree.find(id) ?? this.groups.get(id);

  /** A person's own folder, which is there from the first time it is needed. */
  rootOf(ownerId: string): Item {
    const id = `${this.idPrefix}root-${ownerId}`;
    if (!this.tree.find(id)) this.tree.add([{ id, name: ownerId, ownerId, takenAt: Date.now() }]);
    return this.tree.find(id) as Item;
  }

  /** What an item is to be called in a folder that does not hold it yet. A name that is taken becomes "Name (1)". */
  freeName(item: Item, folder: Item): string {
    const extension = item.body ? extensionOf(item) : '';
    const stem = item.name.slice(0, item.name.length - extension.length);
    let { name } = item;
    for (let number = 1; this.tree.named(folder, name); number++) name = `${stem} (${number})${extension}`;
    return name;
  }

  create(given: NewItem): Item {
    const item: Item = { takenAt: Date.now(), ...given, id: this.newId(given.body ? 'file' : 'folder') };
    const folder = this.tree.find(item.parentID);
    if (folder) item.name = this.freeName(item, folder);
    this.tree.add([item]);
    this.#tell(item);
    return item;
  }

  change(item: Item, changes: Partial<Item> = {}): void {
    const before = this.#audience(item);
    this.tree.change(item, changes);
    this.#tell(item, before);
  }

  /** Gives a file its content. A photo or a video takes its place in the timeline by it. */
  write(item: Item, body: Body, takenAt = item.cTime ?? item.takenAt): void {
    this.tree.remove(item);
    this.tree.add([Object.assign(item, { body, takenAt, cTime: item.cTime ?? item.takenAt, mTime: Date.now() })]);
    this.change(item);
  }

  /** Takes what lies below along, and leaves no trace in an album or a permission. */
  remove(target: Item | Group): void {
    const gone = isGroup(target) ? [target] : this.tree.within(target);
    for (const each of gone) this.#tell(each);
    for (const each of gone) for (const permission of this.rights.on(each.id)) this.#drop(permission, each);
    if (isGroup(target)) this.groups.delete(target.id);
    else this.tree.remove(target);
    for (const group of this.groups.values())
      for (const file of group.files.keys()) if (!this.tree.find(file.id)) this.takeOut(group, file);
  }

  createGroup({ cTime = Date.now(), isPost = false, ...given }: NewGroup): Group {
    const id = this.newId(isPost ? 'post' : 'album');
    const group: Group = { ...given, ...silence(), id, isPost, cTime, mTime: cTime, files: new Map() };
    this.groups.set(id, group);
    this.#tell(group);
    return group;
  }

  /** Also to be called, without changes, after a comment or a like. */
  changeGroup(group: Group, changes: Partial<Group> = {}): void {
    Object.assign(group, changes, { mTime: Date.now() });
    this.#tell(group);
  }

  /** The first file of a group that was made without a cover becomes it. */
  putIn(group: Group, file: Item): void {
    if (group.files.size === 0) group.coverId ??= file.id;
    if (!group.files.has(file)) group.files.set(file, silence());
    this.changeGroup(group);
  }

  takeOut(group: Group, file: Item): void {
    group.files.delete(file);
    if (group.coverId === file.id) group.coverId = undefined;
    this.changeGroup(group);
  }

  /** An entity has one permission on a thing: a second one takes the place and the id of the first. */
  grant(given: Omit<Permission, 'id'>): Permission {
    const target = this.find(given.on);
    if (!target) throw new Error(`There is no "${given.on}" to share`);
    const earlier = this.rights.on(given.on).find(({ entity }) => entity.id === given.entity.id);
    const permission = { ...given, id: earlier?.id ?? this.newId('permission') };
    this.rights.put(permission);
    this.#tell(target, [], permission.id);
    this.#touch(target);
    return permission;
  }

  revoke(permission: Permission): void {
    const target = this.find(permission.on) as Item | Group;
    this.#touch(target);
    this.#drop(permission, target);
  }

  /** Makes the previews that somebody will want first, one after the other. */
  async prepare(isWanted: () => boolean): Promise<void> {
    for (const { body } of this.tree.timeline.slice(0, PREPARED))
      if (body?.picture && isWanted()) await this.previews(body.picture, '200c').catch(() => undefined);
  }

  #touch = (target: Item | Group) => (isGroup(target) ? this.changeGroup(target) : this.change(target));
  #audience = (target: Item | Group) => this.rights.bearingOn(target).map(({ entity }) => entity.id);

  #drop(permission: Permission, target: Item | Group) {
    this.#tell(target, [], permission.id);
    this.rights.drop(permission);
  }

  #tell(target: Item | Group, before: readonly string[] = [], permissionId?: string) {
    this.changes.push({ target, permissionId, audience: [...before, ...this.#audience(target)] });
  }
}
