import type { Box } from '../box/box';
import { nameOf, type Person } from '../family';
import type { Phone } from '../phones/phones';
import type { World } from '../world/world';

/** The input of a control makes no sense; the message says why. */
export class WrongInput extends Error {}

/** One input of a control: what a caller gives, and what the control gets. */
export interface Field<Given = never, Value = unknown> {
  readonly label: string;
  /** How the control page asks for it. */
  readonly kind: 'text' | 'count' | 'flag' | 'json' | 'choice';
  readonly isOptional?: boolean;
  /** The control page opens with this flag set. */
  readonly isSet?: boolean;
  /** Values with their labels. */
  readonly choices?: (world: World) => (readonly [string, string])[];
  readonly read: (given: Given, world: World) => Value;
}

type Fields = Readonly<Record<string, Field>>;
type GivenTo<F extends Field> = Parameters<F['read']>[0];
type Optional<All extends Fields> = {
  [Name in keyof All]: undefined extends GivenTo<All[Name]> ? Name : never;
}[keyof All];

export type Input<All extends Fields> = { readonly [Name in Optional<All>]?: GivenTo<All[Name]> } & {
  readonly [Name in Exclude<keyof All, Optional<All>>]: GivenTo<All[Name]>;
};

/** Something that can be done to the world, by hand or by a test. Its result has to survive JSON. */
export interface Control<All extends Fields = Fields, Result = unknown> {
  /** What its button says. */
  readonly title: string;
  /** What the title leaves unsaid. */
  readonly about?: string;
  readonly fields: All;
  run(world: World, values: { readonly [Name in keyof All]: ReturnType<All[Name]['read']> }): Result;
}

export const control = <All extends Fields, Result>(row: Control<All, Result>) => row;

/** Checks the input and runs the control. */
export async function work(world: World, { fields, run }: Control, input: Readonly<Record<string, unknown>> = {}) {
  const stray = Object.keys(input).find((name) => !Object.hasOwn(fields, name));
  if (stray) throw new WrongInput(`There is no input "${stray}"`);
  const values = Object.entries(fields).map(([name, { read }]) => [name, read(input[name] as never, world)]);
  return run(world, Object.fromEntries(values));
}

function refuse(message: string): never {
  throw new WrongInput(message);
}

const plain =
  <Value>(kind: Field['kind'], isGood: (given: unknown) => boolean, wanted: string) =>
  (label: string): Field<Value, Value> => ({
    label,
    kind,
    read: (given) => (isGood(given) ? given : refuse(`"${label}" needs ${wanted}`)),
  });

const box: Field<string | undefined, Box> = {
  label: 'Box',
  kind: 'choice',
  choices: ({ boxes }) => [...boxes.values()].map(({ id, name }) => [id, name]),
  read: (id, world) => (id === undefined ? world.box : (world.boxes.get(id) ?? refuse(`There is no box "${id}"`))),
};

const phone: Field<string | undefined, Phone | undefined> = {
  label: 'Phone',
  kind: 'choice',
  choices: ({ phones }) => [['', 'Every phone'], ...phones.all.map(({ id, name }) => [id, name] as const)],
  read: (id, { phones }) =>
    id === undefined ? undefined : (phones.all.find((one) => one.id === id) ?? refuse(`There is no phone "${id}"`)),
};

export const field = {
  text: plain<string>('text', (given) => typeof given === 'string', 'a text'),
  count: plain<number>('count', (given) => Number.isInteger(given) && Number(given) >= 0, 'a whole number'),
  flag: plain<boolean>('flag', (given) => typeof given === 'boolean', 'true or false'),
  json: <Value = unknown>(label: string): Field<NoInfer<Value>, NoInfer<Value>> =>
    plain<Value>('json', (given) => given !== undefined, 'a value')(label),
  choice: <const Choice extends string>(label: string, choices: readonly Choice[]): Field<Choice, Choice> => ({
    label,
    kind: 'choice',
    choices: () => choices.map((choice) => [choice, choice]),
    read: (given) => (choices.includes(given) ? given : refuse(`"${label}" is one of ${choices.join(', ')}`)),
  }),
  /** A box by its id; the family's when left out. */
  box,
  /** A phone by its id; when left out, the control is meant for all of them. */
  phone,
  /** A person by their id or address; the owner of the family's box when left out. */
  person: (label = 'Person'): Field<string | undefined, Person> => ({
    label,
    kind: 'choice',
    choices: ({ people }) => people.all.map((person) => [person.id, nameOf(person)]),
    read: (given, world) => {
      const key = String(given ?? world.box.owner.id);
      const person = key.includes('@') ? world.people.ofEmail(key) : world.people.find(key);
      return person ?? refuse(`Nobody has the id "${key}"`);
    },
  }),
};

/** The same field, which may be left out. */
export const optional = <Given, Value>(inner: Field<Given, Value>): Field<Given | undefined, Value | undefined> => ({
  ...inner,
  isOptional: true,
  read: (given, world) => (given === undefined ? undefined : inner.read(given, world)),
});

/** The same flag, which is set on the control page until somebody clears it. */
export const preset = <Given, Value>(inner: Field<Given, Value>): Field<Given, Value> => ({ ...inner, isSet: true });
