/** What travels through the store. `payload` and `meta` may be absent, and absent differs from null. */
export interface ActionRecord<Type extends string = string, Payload = unknown, Meta = unknown> {
  readonly type: Type;
  readonly payload: Payload;
  readonly meta: Meta;
}

export function action<const T extends string>(type: T): ActionRecord<T, undefined, undefined>;
export function action<const T extends string, P>(type: T, payload: P): ActionRecord<T, P, undefined>;
export function action<const T extends string, P, M>(type: T, payload: P, meta: M): ActionRecord<T, P, M>;
export function action(type: string, ...rest: [payload?: unknown, meta?: unknown]) {
  const [payload, meta] = rest;
  return {
    type,
    ...(payload === undefined ? undefined : { payload }),
    ...(meta === undefined ? undefined : { meta }),
  };
}
