import { Image, type ImageLoadEventData } from 'expo-image';
import { use, useEffect, useMemo, useRef, useState } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { isIOS } from '@/config/checks';
import { store } from '@/store/access';
import { getCurrentDeviceID, getSessionId } from '@/store/selectors';
import { GivesWay } from '../dialogs/layers';
import { useTheme } from '../theme/useTheme';
import { currentToken, NO_ANSWER, untilRetry } from './loading/untilRetry';

export interface LocalImageProps {
  readonly uri: string;
  /** When an item of the phone's library was last edited, which mostly leaves its address as it was. */
  readonly modified?: number;
  readonly label?: string;
  readonly style?: StyleProp<ImageStyle>;
  readonly width?: number;
  readonly height?: number;
  readonly fit?: 'cover' | 'contain';
  /** Called with the picture's own size when it shows. */
  readonly onLoad?: (size: { readonly width: number; readonly height: number }) => void;
  /** Called at every failure with the HTTP status, or 0 when no picture came. */
  readonly onError?: (status: number) => void;
}

export interface PictureProps extends LocalImageProps {
  /** The address at the box, without a token. */
  readonly uri: string;
  /** Names the picture in the caches in place of its address, so that it stays when the box is reached another way. */
  readonly cacheKey?: string;
  /** It stands by itself, and not in a control, so a screen reader stops at it. */
  readonly accessible?: boolean;
}

const FADE = 150;
/**
 * The last pictures that have shown, which the phone mostly has at hand. Only others fade in: a list lays its rows out anew
 * when a photo arrives, and all that is on screen would blink.
 */
const seen = new Set<string>();
const MOST_SEEN = 1_000;

function noteSeen(name: string) {
  if (seen.size >= MOST_SEEN) seen.clear();
  seen.add(name);
}

/** Takes back what was asked for, and leaves the view in its place. */
const NOTHING = {};

/** As a box would say it. The picture has come, and the phone cannot draw its type, however often it is fetched. */
const UNSUPPORTED = 415;

/** Android and iOS tell the HTTP status only within the error's message, and only iOS that it cannot draw a picture. */
function statusOf(message: string, hasCome: boolean) {
  const status = /\b(?:status code:? |code=)([1-5]\d\d)\b/i.exec(message)?.[1];
  if (status) return Number(status);
  return hasCome || message.includes('image decode failed') ? UNSUPPORTED : NO_ANSWER;
}

/** A picture of the box, fetched by the phone with the token of the moment. */
export function Picture(props: PictureProps) {
  const { uri, cacheKey = uri } = props;
  const [shown, setShown] = useState<{ readonly cacheKey: string; readonly uri: string }>();
  // A picture that shows keeps the address it came from. Any other starts afresh at a new one.
  const isShown = shown?.cacheKey === cacheKey;
  const address = isShown ? shown.uri : uri;
  // Only what is still to come listens, so that a page does not draw all of its pictures anew when another opens.
  const isWaiting = !isShown && use(GivesWay);
  const loaded: PictureProps['onLoad'] = (size) => {
    setShown({ cacheKey, uri: address });
    props.onLoad?.(size);
  };
  const attempts = { ...props, uri: address, cacheKey, onLoad: loaded, isWaiting };
  return <Attempts key={`${cacheKey} ${address}`} {...attempts} />;
}

function Attempts({ isWaiting, ...props }: PictureProps & { readonly isWaiting: boolean }) {
  const { uri, cacheKey, label, accessible, style, width, height, fit = 'cover', onLoad, onError } = props;
  const { bgClr } = useTheme();
  const [{ token, failures }, setAttempt] = useState(() => ({ token: currentToken(), failures: 0 }));
  const source = useMemo(() => {
    // What the phone stores of one session must not be met in the next, nor that of one box on another.
    const name = `${getSessionId(store.getState())} ${getCurrentDeviceID(store.getState())} ${cacheKey}`;
    return {
      // While it runs, Android takes all that has one address for one picture, whatever its name. No box is sent this part.
      uri: `${uri}#${encodeURIComponent(name)}`,
      headers: { Authorization: `Bearer ${token}` },
      cacheKey: name,
    };
  }, [uri, cacheKey, token]);
  const [transition] = useState(() => ({ duration: seen.has(source.cacheKey) ? 0 : FADE }));
  const [hasFailed, setHasFailed] = useState(false);
  const hasCome = useRef(false);
  const retry = useRef<AbortController>(undefined);
  useEffect(() => () => retry.current?.abort(), []);

  const tryAgain = async (error: string) => {
    const status = statusOf(error, hasCome.current);
    hasCome.current = false;
    onError?.(status);
    setHasFailed(true);
    const waiting = new AbortController();
    // Android loads a picture that has failed anew whenever its size changes.
    retry.current?.abort();
    retry.current = waiting;
    const failed = { status, token, failures: failures + 1 };
    await untilRetry(failed, waiting.signal);
    setAttempt({ token: currentToken(), failures: failures + 1 });
  };

  // One that has failed is asked for again in its own time.
  const isAsked = !isWaiting || hasFailed;
  return (
    <Image
      key={failures}
      source={isAsked ? source : NOTHING}
      cachePolicy="memory-disk"
      contentFit={fit}
      accessible={accessible}
      accessibilityLabel={label}
      accessibilityIgnoresInvertColors
      transition={transition}
      onLoad={({ source: size }: ImageLoadEventData) => {
        noteSeen(source.cacheKey);
        onLoad?.({ width: size.width, height: size.height });
      }}
      // An iPhone calls it a failure, too, when there is nothing to load.
      onError={({ error }) => isAsked && tryAgain(error).catch(() => undefined)}
      onProgress={({ loaded, total }) => {
        hasCome.current = loaded === total;
      }}
      style={[bgClr.quaternary, { width, height }, style]}
    />
  );
}

/** Names each state of an edited photo anew, or the caches would show the first for ever. */
function sourceOf(uri: string, modified?: number) {
  if (modified === undefined) return { uri };
  // The package heeds no `cacheKey` for the library of Android, which in turn heeds no such addition.
  if (uri.startsWith('content:')) return { uri: `${uri}?modified=${modified}` };
  return { uri, cacheKey: `${uri} ${modified}` };
}

/** A picture that lies on the phone. It is never handed the token. */
export const LocalImage = ({
  uri,
  modified,
  label,
  style,
  width,
  height,
  fit = 'cover',
  onLoad,
  onError,
}: LocalImageProps) => (
  <Image
    source={sourceOf(uri, modified)}
    // An iPhone has small pictures of its library at hand. Stored once more, they would push out those of the box.
    cachePolicy={isIOS ? 'none' : 'disk'}
    contentFit={fit}
    accessibilityLabel={label}
    accessibilityIgnoresInvertColors
    onLoad={({ source }: ImageLoadEventData) => onLoad?.({ width: source.width, height: source.height })}
    onError={() => onError?.(NO_ANSWER)}
    style={[{ width, height }, style]}
  />
);
