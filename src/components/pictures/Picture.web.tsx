import { type Ref, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useTheme } from '../theme/useTheme';
import type { PictureProps } from './Picture';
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

/** A picture of the box. A browser's own image cannot send a token, so the picture is fetched and drawn by the app. */
export function Picture({ uri, label, style, width, height, onError }: PictureProps) {
  const { bgClr } = useTheme();
  const frame = useRef<HTMLElement>(null);
  const [arrival, setArrival] = useState<{ readonly uri: string; readonly isNew: boolean }>();
  const tellError = useRef(onError);
  tellError.current = onError;

  useEffect(
    () =>
      watchPicture(uri, {
        isOnScreen: () => isOnScreen(frame.current),
        onLoad: (isNew) => setArrival({ uri, isNew }),
        onError: (status) => tellError.current?.(status),
      }),
    [uri],
  );

  const drawn = drawnPicture(uri);
  const fades = arrival?.uri === uri && arrival.isNew;
  useLayoutEffect(() => {
    if (!drawn) return undefined;
    const canvas = drawn.isConnected ? copyOf(drawn) : drawn;
    canvas.style.cssText = 'width: 100%; height: 100%; object-fit: cover';
    frame.current?.append(canvas);
    if (fades) canvas.animate({ opacity: [0, 1] }, FADE);
    return () => canvas.remove();
  }, [drawn, fades]);

  return (
    <View
      ref={frame as Ref<unknown> as Ref<View>}
      role={label ? 'img' : undefined}
      aria-label={label}
      style={[bgClr.quaternary, { width, height }, style]}
    />
  );
}
