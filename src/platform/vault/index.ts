import { keyValue } from '../key-value';
import { seal, unseal } from '../sealing';

const entry = (name: string) => `vault:${name}`;

let last: Promise<unknown> = Promise.resolve();

/** A long text takes longer to seal: without the queue it could be stored after what replaced or removed it. */
function inTurn<T>(step: () => Promise<T>): Promise<T> {
  const turn = last.then(step);
  last = turn.catch(() => {});
  return turn;
}

async function read(name: string) {
  const sealed = await keyValue.get(entry(name));
  return sealed === null ? null : unseal(sealed);
}

/** Protected entries. One that this phone cannot unseal counts as not there. */
export const vault = {
  /** Fails when the phone's store does, so that nobody takes what is there for lost. */
  get: (name: string): Promise<string | null> => inTurn(() => read(name)),
  /** Also true of an entry that cannot be unsealed. */
  has: (name: string): Promise<boolean> => inTurn(async () => (await keyValue.get(entry(name))) !== null),
  set: (name: string, text: string): Promise<void> => inTurn(async () => keyValue.set(entry(name), await seal(text))),
  remove: (name: string): Promise<void> => inTurn(() => keyValue.remove(entry(name))),
};
