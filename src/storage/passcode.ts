// What locks the app, and what unlocks it.
import { PASSCODE } from '@/config/products';
import { keyValue } from '@/platform/key-value';
import { vault } from '@/platform/vault';
import { inTurn } from './inTurn';

const MISSES = `${PASSCODE}_misses`;
const BIOMETRICS_KEY = 'touchID';

const ignore = () => {};

/** Earlier versions kept the digits in the plain store. They leave it only once the vault has them. */
async function read() {
  const [sealed, plain] = await Promise.all([vault.get(PASSCODE), keyValue.get(PASSCODE)]);
  if (plain) await (sealed ? keyValue.remove(PASSCODE) : write(plain)).catch(ignore);
  return sealed ?? plain;
}

async function write(digits: string) {
  await vault.set(PASSCODE, digits);
  await keyValue.remove(PASSCODE).catch(ignore);
}

/** Fails when the phone's store does, so that nobody takes the passcode for lost. */
export const getPasscode = () => inTurn(PASSCODE, read);

/** Digits that cannot be read are still there, and go on locking the app. */
export const isPasscodeGone = () =>
  inTurn(PASSCODE, async () => !(await vault.has(PASSCODE)) && !(await keyValue.get(PASSCODE))).catch(() => false);

/** Fails when the digits could not be stored, so that nobody trusts in a lock that is not there. */
export const savePasscode = (digits: string) => inTurn(PASSCODE, () => write(digits));

/** Fails when the digits are still there, and would lock the app again at its next start. */
export const removePasscode = () =>
  inTurn(PASSCODE, () => keyValue.remove(PASSCODE).then(() => vault.remove(PASSCODE))).then(forgetMisses);

/** For a sign-out, which goes on whatever happens. */
export const clearPasscode = () =>
  inTurn(PASSCODE, () => Promise.allSettled([vault.remove(PASSCODE), keyValue.remove(PASSCODE), forgetMisses()])).then(
    ignore,
  );

/** How many wrong codes were typed since the last right one, also before a restart: who guesses may end the app at will. */
export const getMisses = () => keyValue.get(MISSES).then(Number, () => 0);
export const saveMisses = (count: number) => keyValue.set(MISSES, String(count)).catch(ignore);
export const forgetMisses = () => keyValue.remove(MISSES).catch(ignore);

/** Whether a finger or a face may stand in for the digits. */
export const getTouchIDState = () =>
  keyValue
    .get(BIOMETRICS_KEY)
    .then((text) => (text ? JSON.parse(text) === true : null))
    .catch(() => null);
export const saveTouchIDState = (isOn: boolean) => keyValue.set(BIOMETRICS_KEY, String(isOn)).catch(ignore);
export const clearTouchIdState = () => keyValue.remove(BIOMETRICS_KEY).catch(ignore);
