import { vault } from '@/platform/vault';
import type { SessionState, TokenSet } from '../state/app/session';
import type { StoredSlices } from './persistor';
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

/** The record of the stored slices, encrypted at rest. The session's tokens have a protected entry of their own. */
export function storedSlices(): StoredSlices {
  let keptTokens: string | undefined;

  const keepTokens = async (tokens: string | undefined) => {
    if (tokens === keptTokens) return;
    await (tokens ? vault.set(TOKENS, tokens) : vault.remove(TOKENS));
    keptTokens = tokens;
  };

  return {
    async read() {
      const [record, tokens] = await Promise.all([vault.get(RECORD), vault.get(TOKENS)]);
      keptTokens = tokens ?? undefined;
      const slices: Record<string, string> = record ? JSON.parse(record) : {};
      return slices.session && tokens ? { ...slices, session: joinTokens(slices.session, tokens) } : slices;
    },

    async write(slices) {
      const { session, tokens } = slices.session ? splitTokens(slices.session) : {};
      await keepTokens(tokens);
      await vault.set(RECORD, JSON.stringify(session ? { ...slices, session } : slices));
    },
  };
}
