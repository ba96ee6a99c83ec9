import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useTheme } from '../theme/useTheme';
import type { PictureProps } from './Picture';
import { drawnPicture, watchPicture } from './pictureStore';

const FADE = 150;

function copyOf(canvas: HTMLCanvasElement) {
  const copy = canvas.cloneNode() as HTMLCanvasElement;
  copy.getContext('2d')?.drawImage(canvas, 0, 0);
  return copy;
}

/** A picture of the box. A browser cannot ask for one with a token, so it is fetched apart and shown from memory. */
export function Picture({ uri, label, style, width, height, onError }: PictureProps) {
  const { bgClr } = useTheme();
  const host = useRef<View>(null);
  const [arrived, setArrived] = useState<string>();
  const latestOnError = useRef(onError);
  latestOnError.current = onError;

  useEffect(
    () =>
      watchPicture(uri, {
        onLoad: () => setArrived(uri),
        onError: (status) => latestOnError.current?.(status),
      }),
    [uri],
  );

  const drawn = drawnPicture(uri);
  useLayoutEffect(() => {
    if (!drawn) return undefined;
    const canvas = drawn.isConnected ? copyOf(drawn) : drawn;
    canvas.style.cssText = 'width:100%;height:100%;object-fit:cover';
    (host.current as unknown as HTMLElement).append(canvas);
    if (arrived === uri) canvas.animate({ opacity: [0, 1] }, FADE);
    return () => canvas.remove();
  }, [drawn, arrived, uri]);

  return (
    <View
      ref={host}
      role={label ? 'img' : undefined}
      aria-label={label}
      style={[bgClr.quaternary, { width, height }, style]}
    />
  );
}
