import { LOGGED_OUT } from '@/config/constants';
import { keyValue } from '@/platform/key-value';
import { tabs } from '@/platform/tabs';
import { vault } from '@/platform/vault';
import { whitelist } from '../slices';
import type { RootState, SliceName } from '../state';
import type { SessionState, TokenSet } from '../state/app/session';
import type { SliceTexts, StoredSlices } from './persistor';
import { immutableTransform } from './serializer';

const RECORD = 'root';
const TOKENS = 'tokens';

/** The secret texts of one session. Stored apart from the record, they count only for the session that it tells of. */
interface Tokens extends Pick<TokenSet, 'idToken' | 'refreshToken'> {
  readonly sessionId: string;
}

const splitTokens = (stored: string) => {
  const session = immutableTransform.out(stored) as SessionState;
  const { idToken, refreshToken, ...token } = session.token ?? {};
  if (!idToken && !refreshToken) return { session: stored };
  const tokens: Tokens = { sessionId: session.sessionId, idToken, refreshToken };
  return { session: immutableTransform.in({ ...session, token }), tokens: JSON.stringify(tokens) };
};

const joinTokens = (stored: string, tokens: string) => {
  const session = immutableTransform.out(stored) as SessionState;
  const { sessionId, ...token }: Tokens = JSON.parse(tokens);
  if (sessionId !== session.sessionId) return stored;
  return immutableTransform.in({ ...session, token: { ...session.token, ...token } });
};

/** A value that cannot be read falls back to its default, and the others are still read. */
function attempt<T>(read: () => T, otherwise: T): T {
  try {
    return read();
  } catch {
    return otherwise;
  }
}

const sessionOf = (tokens?: string | null): string =>
  tokens ? attempt(() => (JSON.parse(tokens) as Tokens).sessionId, LOGGED_OUT) : LOGGED_OUT;

const createStorageKey = (slice: string) => `reduxPersist:${slice}`;

/** The older form, with one entry for each slice. All are encoded first, so that one that fails leaves them as they were. */
export async function writeLegacySlices(state: RootState): Promise<void> {
  const entries = (whitelist as readonly SliceName[])
    .filter((name) => state[name] !== undefined)
    .map((name) => [createStorageKey(name), JSON.stringify(immutableTransform.in(state[name]))] as const);
  // One after the other, so that what a person waits for, such as the end of the lock, gets its turn between them.
  for (const [key, text] of entries) await vault.set(key, text).catch(() => {});
}

/** Earlier versions kept these entries in the clear. */
async function readLegacySlices(): Promise<SliceTexts> {
  const slices: Record<string, string> = {};
  const prefix = createStorageKey('');
  const names = (await keyValue.keys()).flatMap((key) => key.split(prefix)[1] ?? []);
  for (const name of new Set(names)) {
    const key = createStorageKey(name);
    const entry = (await vault.get(key)) ?? (await keyValue.get(key));
    const text = attempt<unknown>(() => JSON.parse(entry ?? ''), undefined);
    if (typeof text === 'string') slices[name] = text;
  }
  return slices;
}

/** The record of the stored slices, encrypted at rest. The session's tokens have a protected entry of their own. */
export function storedSlices(): StoredSlices {
  /** What this tab last read from the entry or wrote to it; undefined before either. */
  let keptTokens: string | null | undefined;
  let isPlainRecordGone = false;

  const keepTokens = async (tokens: string | null) => {
    if (tokens === keptTokens) return;
    await (tokens ? vault.set(TOKENS, tokens) : vault.remove(TOKENS));
    keptTokens = tokens;
  };

  /** Earlier versions kept the record in the clear. It goes as soon as there is a protected one. */
  const removePlainRecord = async () => {
    if (isPlainRecordGone) return;
    const legacy = (await keyValue.keys()).filter((key) => key.startsWith(createStorageKey('')));
    for (const key of [RECORD, ...legacy]) await keyValue.remove(key);
    isPlainRecordGone = true;
  };

  /** What is stored is newer when another tab has put it there, unless this tab has signed in since. */
  async function isOvertaken(own: string) {
    const known = sessionOf(keptTokens);
    if (own !== known && own !== LOGGED_OUT) return false;
    const stored = sessionOf(await vault.get(TOKENS));
    return stored !== known && stored !== own;
  }

  async function read() {
    const [record, tokens] = await Promise.all([vault.get(RECORD), vault.get(TOKENS)]);
    keptTokens = tokens;
    const text = record ?? (await keyValue.get(RECORD));
    const slices = text === null ? await readLegacySlices() : attempt<SliceTexts>(() => JSON.parse(text), {});
    const { session } = slices;
    return session && tokens ? { ...slices, session: attempt(() => joinTokens(session, tokens), session) } : slices;
  }

  async function write(slices: SliceTexts) {
    const { session, tokens = null } = slices.session ? splitTokens(slices.session) : {};
    if (await isOvertaken(sessionOf(tokens))) return;
    const isOtherSession = sessionOf(tokens) !== sessionOf(keptTokens);
    const writeRecord = () => vault.set(RECORD, JSON.stringify(session ? { ...slices, session } : slices));
    if (tokens || !isOtherSession) {
      await keepTokens(tokens);
      await writeRecord();
    } else {
      // What is left of an ended session must go, also from a phone without room: to remove it needs none. It has ended
      // as soon as either has gone, so neither waits for the other.
      await Promise.all([writeRecord().catch(() => vault.remove(RECORD)), keepTokens(null)]);
    }
    if (isOtherSession) tabs.tellOfSession();
    await removePlainRecord();
  }

  return {
    read: () => tabs.alone(read),
    write: (slices) => tabs.alone(() => write(slices)),
    isOvertaken: (sessionId) => tabs.alone(() => isOvertaken(sessionId)),
  };
}
