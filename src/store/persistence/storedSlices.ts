import { vault } from '@/platform/vault';
import type { SessionState, TokenSet } from '../state/session';
import type { StoredSlices } from './persistor';
import { immutableTransform } from './serializer';

const RECORD = 'root';
const TOKENS = 'tokens';

type Tokens = Pick<TokenSet, 'idToken' | 'refreshToken'>;

/** Takes the two secret texts out of the stored session. */
const withoutTokens = (session: string) => {
  const slice = immutableTransform.out(session) as SessionState;
  const { idToken, refreshToken, ...rest } = slice.token ?? {};
  return {
    session: slice.token ? immutableTransform.in({ ...slice, token: rest }) : session,
    tokens: idToken || refreshToken ? JSON.stringify({ idToken, refreshToken }) : undefined,
  };
};

const withTokens = (session: string, tokens: Tokens) => {
  const slice = immutableTransform.out(session) as SessionState;
  return immutableTransform.in({ ...slice, token: { ...slice.token, ...tokens } });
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
      const slices = record ? (JSON.parse(record) as Record<string, string>) : {};
      return slices.session && tokens ? { ...slices, session: withTokens(slices.session, JSON.parse(tokens)) } : slices;
    },

    async write(slices) {
      const { session, tokens } = slices.session ? withoutTokens(slices.session) : {};
      await keepTokens(tokens);
      await vault.set(RECORD, JSON.stringify(session ? { ...slices, session } : slices));
    },
  };
}
