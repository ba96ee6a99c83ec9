// For tests: the ways in which an answer can go wrong, and the tap on the simulator that gives one to a single call.
import type { Call } from '../../../simulator/http/call';
import type { Fault } from '../../../simulator/http/faults';
import { json, type Reply } from '../../../simulator/http/reply';
import type { InProcess } from '../../../simulator/inProcess';

const isRecord = (value: unknown): value is object => value?.constructor === Object;

const mapFields = (record: object, change: (field: unknown) => unknown) =>
  Object.fromEntries(Object.entries(record).map(([name, field]) => [name, change(field)]));

const otherKind = (value: unknown) => (isRecord(value) ? [7] : { value: 7 });

/** Keeps the records that wrap an answer and its lists, and empties the entries. */
function hollow(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(() => ({}));
  return isRecord(value) ? mapFields(value, hollow) : null;
}

interface Answer extends Omit<Fault, 'match'> {
  /** The call is carried out, and this is made of its reply. */
  readonly reshape?: (body: object) => unknown;
}

export const ANSWERS = {
  '401': { status: 401 },
  '403': { status: 403 },
  '404': { status: 404 },
  '500': { status: 500 },
  '503': { status: 503 },
  silence: { isSilent: true },
  'a cut reply': { isCut: true },
  'another record': { reshape: () => ({ unexpected: true }) },
  'fields of other kinds': { reshape: (body) => mapFields(body, otherKind) },
  'hollow entries': { reshape: hollow },
} satisfies Record<string, Answer>;

export type AnswerName = keyof typeof ANSWERS;

const PART = 'part ';

/**
 * The registry may leave an empty list out. So at a sign-in another record is the sound answer to somebody without a box,
 * and to the owner of a box without an agreement, who is then rightly asked about analytics.
 */
const MAY_LACK_LIST = /SESSION_LOGIN_devices$|_getAgreementStatus$/;

export function canGet(call: string, answer: AnswerName) {
  // A part of a batch can only be refused.
  if (call.startsWith(PART)) return 'status' in ANSWERS[answer];
  return !(MAY_LACK_LIST.test(call) && answer === 'another record');
}

export interface Case {
  /** By their names. A run may end before it has come to all of them. */
  readonly calls: readonly string[];
  readonly answer: AnswerName;
}

/** What a call is known by from run to run: its method, its path without ids, and the purpose that its header tells. */
function nameOf({ method, path, headers }: Pick<Call, 'method' | 'path'> & Partial<Call>) {
  const steps = path.replace(/^\/box\/[^/]+\/[^/]+/, '/box').split('/');
  const isId = (step: string, at: number) =>
    step !== 'root' && (/^(files|remote-config)$/.test(steps[at - 1] ?? '') || /^(?!v\d$|auth0$).*\d/.test(step));
  const general = steps.map((step, at) => (isId(step, at) ? '*' : step)).join('/');
  return [method, general, headers?.msgid].filter(Boolean).join(' ');
}

function bodyOf({ body }: Reply): object {
  try {
    return Object(JSON.parse(String(body)));
  } catch {
    return {};
  }
}

/** Until it is lifted, notes the name of every call, and gives those of the case their faulty answer. */
export function tapCalls({ faults }: InProcess, spoiled?: Case) {
  const { around, meetPart } = faults;
  const { reshape, ...fault }: Answer = spoiled ? ANSWERS[spoiled.answer] : {};
  const tap = { calls: new Set<string>(), met: new Set<string>(), isLifted: false };

  function meets(name: string) {
    if (tap.isLifted) return false;
    tap.calls.add(name);
    if (!spoiled?.calls.includes(name)) return false;
    faults.add({ ...fault, match: '', times: 1, isPart: name.startsWith(PART) });
    tap.met.add(name);
    return true;
  }

  faults.around = async (call, handler) => {
    // The sign-in page is the browser's business.
    const isMet = call.path !== '/identity/authorize' && meets(nameOf(call));
    const reply = await around(call, handler);
    if (!isMet || !reshape || typeof reply !== 'object') return reply;
    return json(reshape(bodyOf(reply)), reply.status === 204 ? 200 : reply.status);
  };
  faults.meetPart = (part) => {
    meets(PART + nameOf({ method: part.method, path: part.path }));
    return meetPart(part);
  };
  return tap;
}
