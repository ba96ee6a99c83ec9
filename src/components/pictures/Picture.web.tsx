import { type Ref, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Image, View } from 'react-native';
import { useTheme } from '../theme/useTheme';
import type { LocalImageProps, PictureProps } from './Picture';
import { drawnPicture, watchPicture } from './pictureStore';

const FADE = 150;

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

export const LocalImage = ({ uri, label, style, width, height, fit = 'cover' }: LocalImageProps) => (
  <Image source={{ uri }} resizeMode={fit} accessibilityLabel={label} style={[{ width, height }, style]} />
);
