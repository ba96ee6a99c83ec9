import { type Group, type Item, isGroup } from './items';
import type { Tree } from './tree';

export interface Entity {
  readonly id: string;
  /** `user`, `preUser`, `cloudShare` or `device`. */
  readonly type: string;
}

export interface Permission {
  readonly id: string;
  /** The id of a file, a folder, an album or a post. */
  readonly on: string;
  readonly entity: Entity;
  /** Rights joined by `_`, such as `ReadFile_ReadFilePerms`. */
  readonly value: string;
  readonly grantedBy?: string;
}

export interface Caller {
  readonly id: string;
  /** Somebody who is none may only reach what was shared with them. */
  readonly isMember: boolean;
  /** The box is theirs. */
  readonly isOwner?: boolean;
}

/** `add` puts something into a folder or an album; `inspect` reads its permissions and `share` changes them. */
export type Need = 'read' | 'inspect' | 'add' | 'write' | 'share';

export const userEntity = (id: string): Entity => ({ id, type: 'user' });

/** Stands for all members of the box. */
export const everyMember: Entity = { id: 'deviceEntity', type: 'device' };

/** The right that comes with owning a thing is listed like the others, but cannot be changed or taken away. */
export const isOwnersPermission = (id = '') => id.startsWith('owner-');

const ALL: readonly Need[] = ['read', 'inspect', 'add', 'write', 'share'];

/** What a right allows on the thing it is given on and, where that is more, on what lies below it. */
const allowances: Readonly<Record<string, { on: readonly Need[]; below?: readonly Need[] }>> = {
  FileAll: { on: ALL },
  ReadFile: { on: ['read'] },
  ReadFilePerms: { on: ['inspect'] },
  WriteFile: { on: ['add', 'write'] },
  WriteFileChildren: { on: ['add'], below: ['add', 'write'] },
  WriteFilePermsChildren: { on: [], below: ['share'] },
  FileGroupAll: { on: ALL },
  ReadFileGroup: { on: ['read'] },
  ReadFileGroupPerms: { on: ['inspect'] },
  WriteFileGroup: { on: ['add', 'write'] },
  WriteFileGroupChildren: { on: ['add'] },
};

export const isRight = (value: string): boolean => value.split('_').every((right) => Object.hasOwn(allowances, right));

const allows = (value: string, need: Need, isBelow: boolean) =>
  value.split('_').some((right) => {
    const { on = [], below = on } = allowances[right] ?? {};
    return (isBelow ? below : on).includes(need);
  });

export const speaksFor = ({ id, isMember }: Caller, entityId: string): boolean =>
  entityId === id || (isMember && entityId === everyMember.id);

/** The permissions of a box, and what follows from them. */
export class Rights {
  readonly #byTarget = new Map<string, Permission[]>();

  constructor(
    private readonly tree: Tree,
    private readonly groups: ReadonlyMap<string, Group>,
  ) {}

  all = (): Permission[] => [...this.#byTarget.values()].flat();
  on = (id: string): readonly Permission[] => this.#byTarget.get(id) ?? [];
  find = (id: string | undefined): Permission | undefined => this.all().find((permission) => permission.id === id);
  heldBy = (entityId: string): Permission[] => this.all().filter(({ entity }) => entity.id === entityId);

  put(permission: Permission): void {
    this.#byTarget.set(permission.on, [...this.on(permission.on).filter(({ id }) => id !== permission.id), permission]);
  }

  drop({ id, on }: Permission): void {
    const rest = this.on(on).filter((permission) => permission.id !== id);
    if (rest.length) this.#byTarget.set(on, rest);
    else this.#byTarget.delete(on);
  }

  /** Every right that bears on a thing, the nearest first: those of the owners, and those that were given. */
  bearingOn(target: Item | Group): Permission[] {
    const own = ({ id, ownerId }: Item | Group, value: string): Permission => ({
      id: `owner-${id}`,
      on: id,
      entity: userEntity(ownerId),
      value,
    });
    if (isGroup(target)) {
      const family = { id: `family-${target.id}`, on: target.id, entity: everyMember, value: 'ReadFileGroup' };
      return [own(target, 'FileGroupAll'), ...(target.isPost ? [family] : []), ...this.on(target.id)];
    }
    const line = this.tree.lineOf(target);
    // On a network share or a drive only what was given counts, whoever put a file there.
    const owners = line.at(-1)?.storage ? [] : line;
    const firsts = owners.filter((item, at) => owners.findIndex(({ ownerId }) => ownerId === item.ownerId) === at);
    return [...firsts.map((item) => own(item, 'FileAll')), ...line.flatMap(({ id }) => this.on(id))];
  }

  /** Whoever sees an album or a post may also read its files. */
  may(caller: Caller, need: Need, target: Item | Group): boolean {
    if (this.#isGiven(caller, need, target)) return true;
    if (need !== 'read' || isGroup(target)) return false;
    return [...this.groups.values()].some((group) => group.files.has(target) && this.#isGiven(caller, need, group));
  }

  /** Tells which items somebody finds in the timeline or by searching; it judges each folder only once. */
  finder(caller: Caller): (item: Item) => boolean {
    const folders = new Map<string | undefined, boolean>();
    return (item) => {
      if (!folders.has(item.parentID)) {
        const folder = this.tree.find(item.parentID);
        folders.set(item.parentID, folder !== undefined && this.#isGiven(caller, 'read', folder));
      }
      return folders.get(item.parentID) || (this.#byTarget.has(item.id) && this.#isGiven(caller, 'read', item));
    };
  }

  #isGiven(caller: Caller, need: Need, target: Item | Group) {
    return this.bearingOn(target).some(
      ({ entity, value, on }) => speaksFor(caller, entity.id) && allows(value, need, on !== target.id),
    );
  }
}
