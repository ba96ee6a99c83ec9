export type Types<Namespace extends string, Name extends string> = {
  readonly [N in Name]: `${Namespace}_${N}`;
};

/**
 * A namespace of action types: `types('ALBUMS', 'CREATE_ALBUM').CREATE_ALBUM` is 'ALBUMS_CREATE_ALBUM'.
 * The values travel to the box and the cloud as message ids, so their text is fixed.
 */
export function types<const Namespace extends string, const Name extends string>(
  namespace: Namespace,
  ...names: Name[]
): Types<Namespace, Name> {
  const entries = names.map((name) => [name, `${namespace}_${name}`]);
  return Object.freeze(Object.fromEntries(entries));
}
