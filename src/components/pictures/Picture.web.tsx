import { type Ref, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { fileAt } from '@/platform/files/browserPaths';
import { useTheme } from '../theme/useTheme';
import { drawnPicture, watchPicture } from './loading/pictureStore';
import { NO_ANSWER } from './loading/untilRetry';
import type { LocalImageProps, PictureProps } from './Picture';

const FADE = 150;
/** An address that fails as a picture does. */
const NO_PICTURE = 'data:,';

/** One canvas stands in one place: the same picture in a second place is a copy. */
function copyOf(canvas: HTMLCanvasElement) {
  const copy = Object.assign(document.createElement('canvas'), { width: canvas.width, height: canvas.height });
  copy.getContext('2d')?.drawImage(canvas, 0, 0);
  return copy;
}

function isOnScreen(element: HTMLElement | null) {
  if (!element) return false;
  const { top, bottom } = element.getBoundingClientRect();
  return bottom > 0 && top < window.innerHeight;
}

interface Arrival {
  readonly cacheKey: string;
  readonly canvas: HTMLCanvasElement;
  readonly isNew: boolean;
}

/** A picture of the box. A browser's own image cannot send a token, so the picture is fetched and drawn by the app. */
export function Picture(props: PictureProps) {
  const { uri, cacheKey = uri, label, style, width, height, fit = 'cover' } = props;
  const { bgClr } = useTheme();
  const frame = useRef<HTMLElement>(null);
  const [arrival, setArrival] = useState<Arrival>();
  const listeners = useRef(props);
  listeners.current = props;

  useEffect(
    () =>
      watchPicture(cacheKey, uri, {
        isOnScreen: () => isOnScreen(frame.current),
        onLoad: (canvas, isNew) => setArrival({ cacheKey, canvas, isNew }),
        onError: (status) => listeners.current.onError?.(status),
      }),
    [cacheKey, uri],
  );

  // What shows stays on show when the caches are emptied.
  const shown = useRef<Pick<Arrival, 'cacheKey' | 'canvas'>>(undefined);
  const drawn = drawnPicture(cacheKey) ?? (shown.current?.cacheKey === cacheKey ? shown.current.canvas : undefined);
  const fades = arrival?.canvas === drawn && arrival?.isNew;
  useLayoutEffect(() => {
    if (!drawn) return undefined;
    shown.current = { cacheKey, canvas: drawn };
    const canvas = drawn.isConnected ? copyOf(drawn) : drawn;
    canvas.style.cssText = `width: 100%; height: 100%; object-fit: ${fit}`;
    frame.current?.append(canvas);
    if (fades) canvas.animate({ opacity: [0, 1] }, FADE);
    listeners.current.onLoad?.({ width: drawn.width, height: drawn.height });
    return () => canvas.remove();
  }, [cacheKey, drawn, fades, fit]);

  return (
    <View
      ref={frame as Ref<unknown> as Ref<View>}
      role={label ? 'img' : undefined}
      aria-label={label}
      style={[bgClr.quaternary, { width, height }, style]}
    />
  );
}

/** One of the app's own files has no address that a browser could load, so it is given one for as long as it shows. */
function useLoadable(uri: string) {
  const [lent, setLent] = useState<{ readonly uri: string; readonly address: string }>();
  const isOwnFile = uri.startsWith('/');
  useEffect(() => {
    if (!isOwnFile) return undefined;
    const lending = fileAt(uri)
      .then(async (file) => URL.createObjectURL(await file.getFile()))
      .catch(() => NO_PICTURE);
    lending.then((address) => setLent({ uri, address }));
    return () => void lending.then((address) => address !== NO_PICTURE && URL.revokeObjectURL(address));
  }, [uri, isOwnFile]);
  if (!isOwnFile) return uri;
  return lent?.uri === uri ? lent.address : undefined;
}

export function LocalImage({ uri, label = '', style, width, height, fit = 'cover', onLoad, onError }: LocalImageProps) {
  const address = useLoadable(uri);
  const [failedAt, setFailedAt] = useState<string>();
  return (
    <View style={[{ width, height, overflow: 'hidden' }, style]}>
      {address && address !== failedAt && (
        <img
          src={address}
          alt={label}
          decoding="async"
          draggable={false}
          onLoad={({ currentTarget: image }) => onLoad?.({ width: image.naturalWidth, height: image.naturalHeight })}
          onError={() => {
            setFailedAt(address);
            onError?.(NO_ANSWER);
          }}
          style={{ width: '100%', height: '100%', objectFit: fit }}
        />
      )}
    </View>
  );
}
