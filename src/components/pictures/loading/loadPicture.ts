import { createTurns } from './createTurns';
import { currentToken, NO_ANSWER, UNAUTHORIZED, untilRetry } from './untilRetry';

/** One fewer than a browser has connections to a box, so that the app's own calls need not wait for pictures. */
const inTurn = createTurns(5);

const TIMEOUT = 60_000;

interface Answer {
  readonly status: number;
  readonly picture?: Blob;
}

export interface Wish {
  readonly signal: AbortSignal;
  readonly isOnScreen: () => boolean;
  readonly onError: (status: number) => void;
}

async function ask(uri: string, token: string | undefined, signal: AbortSignal): Promise<Answer> {
  if (!token) return { status: UNAUTHORIZED };
  const late = new AbortController();
  const timer = setTimeout(() => late.abort(), TIMEOUT);
  try {
    const response = await fetch(uri, {
      headers: { Authorization: `Bearer ${token}` },
      // Not stored by the browser either: after a sign-out nobody is to find the pictures there.
      cache: 'no-store',
      signal: AbortSignal.any([signal, late.signal]),
    });
    if (response.ok) return { status: response.status, picture: await response.blob() };
    await response.body?.cancel();
    return { status: response.status };
  } catch {
    signal.throwIfAborted();
    return { status: NO_ANSWER };
  } finally {
    clearTimeout(timer);
  }
}

/** Fetches a picture with the token of the moment, however long that takes. Stopped, it throws. */
export async function loadPicture(uri: string, { signal, isOnScreen, onError }: Wish) {
  for (let failures = 1; ; failures++) {
    const token = currentToken();
    const { status, picture } = await inTurn({ signal, isUrgent: isOnScreen }, () => ask(uri, token, signal));
    if (picture) return picture;
    onError(status);
    await untilRetry({ status, token, failures }, signal);
  }
}
