import { inOrderOfCalls } from '../inOrderOfCalls';
import { keyValue } from '../key-value';
import { seal, unseal } from '../sealing';

const entry = (name: string) => `vault:${name}`;

/** A long text takes longer to seal: it could else be stored after what replaced or removed it. */
const inOrder = inOrderOfCalls();

/** Protected entries. One that this phone cannot unseal counts as not there. */
export const vault = {
  /** Fails when the phone's store does, so that nobody takes what is there for lost. */
  get: inOrder(async (name: string) => {
    const sealed = await keyValue.get(entry(name));
    return sealed === null ? null : unseal(sealed);
  }),
  /** Also true of an entry that cannot be unsealed. */
  has: inOrder(async (name: string) => (await keyValue.get(entry(name))) !== null),
  set: inOrder(async (name: string, text: string) => keyValue.set(entry(name), await seal(text))),
  remove: inOrder((name: string) => keyValue.remove(entry(name))),
};
