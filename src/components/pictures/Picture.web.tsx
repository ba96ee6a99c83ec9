import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../theme/useTheme';
import type { PictureProps } from './Picture';
import { shownAddress, watchPicture } from './pictureStore';

const FADE = 150;

const fadeIn = (image: HTMLImageElement | null) => {
  image?.animate({ opacity: [0, 1] }, FADE);
};

/** A picture of the box. A browser cannot ask for one with a token, so it is fetched apart and shown from memory. */
export function Picture({ uri, label, style, width, height, onError }: PictureProps) {
  const { bgClr } = useTheme();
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

  const address = shownAddress(uri);
  return (
    <View role={label ? 'img' : undefined} aria-label={label} style={[bgClr.quaternary, { width, height }, style]}>
      {address && (
        <img
          key={address}
          ref={arrived === uri ? fadeIn : undefined}
          src={address}
          alt=""
          decoding="async"
          draggable={false}
          style={styles.image as object}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  image: { width: '100%', height: '100%', objectFit: 'cover' },
});
