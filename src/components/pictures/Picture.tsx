import { useEffect, useMemo, useRef, useState } from 'react';
import { Image, type ImageErrorEvent, type ImageStyle, type StyleProp } from 'react-native';
import { store } from '@/store/access';
import { getSessionId } from '@/store/selectors';
import { useTheme } from '../theme/useTheme';
import { currentToken, NO_ANSWER, untilRetry } from './untilRetry';

export interface PictureProps {
  /** The address at the box, without a token. */
  readonly uri: string;
  readonly label?: string;
  readonly style?: StyleProp<ImageStyle>;
  readonly width?: number;
  readonly height?: number;
  /** Called at every failure with the HTTP status, or 0 when no picture came. */
  readonly onError?: (status: number) => void;
}

const FADE = 150;

/** iOS tells the status by itself, Android in its message alone. */
function statusOf({ nativeEvent }: ImageErrorEvent) {
  const { responseCode, error }: { responseCode?: number; error?: unknown } = nativeEvent;
  return responseCode ?? Number(/\bcode=(\d+)/.exec(String(error))?.[1] ?? NO_ANSWER);
}

/** The part after # never leaves the phone. It keeps what the phone stores of one session from being met in the next. */
const inThisSession = (uri: string) => `${uri}#${getSessionId(store.getState())}`;

/** A picture of the box, fetched by the phone with the token of the moment. */
export function Picture({ uri, label, style, width, height, onError }: PictureProps) {
  const { bgClr } = useTheme();
  const [{ token, failures }, setAttempt] = useState(() => ({ token: currentToken(), failures: 0 }));
  const source = useMemo(
    () => ({ uri: inThisSession(uri), headers: { Authorization: `Bearer ${token}` } }),
    [uri, token],
  );
  const retry = useRef<AbortController>(undefined);
  useEffect(() => () => retry.current?.abort(), []);

  const tryAgain = async (event: ImageErrorEvent) => {
    const status = statusOf(event);
    onError?.(status);
    const waiting = new AbortController();
    retry.current = waiting;
    const failed = { status, token, failures: failures + 1 };
    if (await untilRetry(failed, waiting.signal)) setAttempt({ token: currentToken(), failures: failures + 1 });
  };

  return (
    <Image
      key={failures}
      source={source}
      accessibilityLabel={label}
      fadeDuration={FADE}
      onError={(event) => tryAgain(event).catch(() => undefined)}
      style={[bgClr.quaternary, { width, height }, style]}
    />
  );
}
