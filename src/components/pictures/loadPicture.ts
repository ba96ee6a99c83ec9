import { createTurns } from './createTurns';
import { currentToken, NO_ANSWER, UNAUTHORIZED, untilRetry } from './untilRetry';

/** One fewer than a browser has connections to a box, so that the app's own calls need not wait for pictures. */
const inTurn = createTurns(5);

interface Answer {
  readonly status: number;
  readonly picture?: Blob;
}

async function ask(uri: string, token: string | undefined, signal: AbortSignal): Promise<Answer> {
  if (!token) return { status: UNAUTHORIZED };
  try {
    // Not stored by the browser either: after a sign-out nobody is to find the pictures there.
    const response = await fetch(uri, { headers: { Authorization: `Bearer ${token}` }, cache: 'no-store', signal });
    return { status: response.status, picture: response.ok ? await response.blob() : undefined };
  } catch {
    signal.throwIfAborted();
    return { status: NO_ANSWER };
  }
}

/** Fetches a picture with the token of the moment. Undefined when the box will not give it; aborted, it throws. */
export async function loadPicture(uri: string, signal: AbortSignal, onError: (status: number) => void) {
  for (let failures = 1; ; failures++) {
    const token = currentToken();
    const { status, picture } = await inTurn(signal, () => ask(uri, token, signal));
    if (picture) return picture;
    onError(status);
    if (!(await untilRetry({ status, token, failures }, signal))) return undefined;
  }
}
