import { keyValue } from '@/platform/key-value';
import { vault } from '@/platform/vault';
import { initialState, type RootState } from '../state';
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

/** What cannot be read costs no more than itself. */
function attempt<T>(read: () => T, otherwise: T): T {
  try {
    return read();
  } catch {
    return otherwise;
  }
}

/** The record of the stored slices, encrypted at rest. The session's tokens have a protected entry of their own. */
export function storedSlices(): StoredSlices {
  /** Undefined while nobody knows what the entry holds. */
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
    await keyValue.remove(RECORD);
    isPlainRecordGone = true;
  };

  return {
    async read() {
      const [record, tokens] = await Promise.all([vault.get(RECORD), vault.get(TOKENS)]);
      keptTokens = tokens;
      const text = record ?? (await keyValue.get(RECORD)) ?? '{}';
      const slices = attempt<SliceTexts>(() => JSON.parse(text), {});
      const { session } = slices;
      return session && tokens ? { ...slices, session: attempt(() => joinTokens(session, tokens), session) } : slices;
    },

    async write(slices) {
      const { session, tokens = null } = slices.session ? splitTokens(slices.session) : {};
      await keepTokens(tokens);
      await vault.set(RECORD, JSON.stringify(session ? { ...slices, session } : slices));
      await removePlainRecord();
    },
  };
}

/**
 * Every change of the state's layout so far starts afresh: a stored state older than this build's layout is replaced whole.
 * One that does not tell its layout is taken as current, so that one unreadable entry signs nobody out.
 */
export function migrate(restored: Partial<RootState>): Partial<RootState> {
  const { version = initialState.version } = restored;
  return version < initialState.version ? initialState : restored;
}
