import { List, Map, OrderedMap, Set, Stack } from 'immutable';
import { withPicturesBack, withPicturesOnce } from './pictures';

/** The collections that come back as their own kind. An ordered map is a map too, so the narrower kinds stand first. */
const KINDS: readonly { kind: string; is: (value: unknown) => boolean; from: (items: Iterable<never>) => unknown }[] = [
  { kind: 'OrderedMap', is: OrderedMap.isOrderedMap, from: OrderedMap },
  { kind: 'Map', is: Map.isMap, from: Map },
  { kind: 'List', is: List.isList, from: List },
  { kind: 'Set', is: Set.isSet, from: Set },
  { kind: 'Stack', is: Stack.isStack, from: Stack },
];

interface Tagged {
  readonly __kind__: string;
  readonly items: Iterable<never>;
}

const isTagged = (value: unknown): value is Tagged =>
  typeof value === 'object' && value !== null && '__kind__' in value && 'items' in value;

/** JSON that keeps the kind of every immutable collection. */
export const immutableSerializer = {
  stringify: (value: unknown): string =>
    JSON.stringify(value, function (this: Record<string, unknown>, key, converted) {
      const original = this[key]; // `converted` has already lost its kind to the collection's own toJSON
      const found = KINDS.find(({ is }) => is(original));
      return found ? { __kind__: found.kind, items: [...(original as Iterable<unknown>)] } : converted;
    }),

  parse: (text: string): unknown =>
    JSON.parse(text, (_, value) => {
      if (!isTagged(value)) return value;
      const found = KINDS.find(({ kind }) => kind === value.__kind__);
      return found ? found.from(value.items) : value;
    }),
};

/** How one slice is stored. A slice that is null comes back as the text "null". */
export const immutableTransform = {
  in: (slice: unknown) => withPicturesOnce(immutableSerializer.stringify(slice === null ? 'null' : slice)),
  out: (stored: string) => immutableSerializer.parse(withPicturesBack(stored)),
};
