// The one place that pairs an operation of the app with the action it dispatches. A creator is named by its group and name.
import type { ActionRecord } from './action';
import { error } from './error';
import { eula } from './eula';
import { media } from './media';
import { nav } from './nav';
import { network } from './network';
import type { Payloads } from './payloads';
import { request } from './request';
import { session } from './session';
import { settingsActions } from './settings';

export const actions = { error, eula, media, nav, network, request, session, settingsActions };

type Creators = {
  [Group in keyof typeof actions]: (typeof actions)[Group][keyof (typeof actions)[Group]];
}[keyof typeof actions];
type Built = Creators extends infer Creator
  ? Creator extends (...args: never[]) => infer Record
    ? Record
    : never
  : never;

/** The action of a type as its creators build it, or as `Payloads` tells; of any other the payload is not known. */
export type ActionOf<Type extends string> = Type extends keyof Payloads
  ? ActionRecord<Type, Payloads[Type]>
  : [Extract<Built, { type: Type }>] extends [never]
    ? ActionRecord<Type>
    : Extract<Built, { type: Type }>;
