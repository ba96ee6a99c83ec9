// The two waits of the share extension.
import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { useSelector } from 'react-redux';
import { loop } from '@/components/motion/fade';
import { LocalImage } from '@/components/pictures/Picture';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { FileIcon } from '@/features/files/icons/FileIcon';
import { iconFromMimeType } from '@/features/files/icons/fileTypes';
import { t } from '@/i18n/t';
import { reducesMotion } from '@/platform/appearance';
import type { SharedItem } from '@/platform/share-extension/types';
import type { RootState } from '@/store/state';
import { countUnderWay } from './uploading';

/** The time in which a start of the app renews the token and asks for the boxes. */
const AUTO_UPLOAD_DELAY = 5000;
const FULL_FOR = 300;
const BAR_WIDTH = 200;
/** A line as wide as the pie's radius, drawn around half that radius, fills it. */
const PIE_LINE = 2 * Math.PI * 11;

export function Connecting({ onOver }: { readonly onOver: () => void }) {
  const { textClr } = useTheme();
  const [fill, setFill] = useState(0);
  const end = useRef(onOver);
  useEffect(() => {
    const steps = setInterval(() => setFill((now) => Math.min(now + 0.09, 1)), 800);
    const timers = [
      setTimeout(() => setFill(1), AUTO_UPLOAD_DELAY),
      setTimeout(end.current, AUTO_UPLOAD_DELAY + FULL_FOR),
    ];
    return () => {
      clearInterval(steps);
      timers.forEach(clearTimeout);
    };
  }, []);

  const label = t('cirrova-extension.connecting');
  const circle = { cx: 25, cy: 25, fill: 'none', stroke: textClr.theme.color };
  return (
    <View style={styles.centre}>
      <View role="progressbar" aria-label={label} aria-valuenow={Math.round(100 * fill)}>
        <Svg width={50} height={50}>
          <Circle {...circle} r={24} strokeWidth={1.5} />
          <Circle
            {...circle}
            r={11}
            strokeWidth={22}
            strokeDasharray={[fill * PIE_LINE, PIE_LINE]}
            transform="rotate(-90 25 25)"
          />
        </Svg>
      </View>
      <Label text={label} style={textClr.primary} />
    </View>
  );
}

export function UploadProgress({ files }: { readonly files: readonly SharedItem[] }) {
  const { bgClr, borderClr, textClr } = useTheme();
  const underWay = useSelector((state: RootState) => countUnderWay(state, files));
  // None is under way before the queue has taken them, as after it has finished.
  const [hasBegun, setBegun] = useState(false);
  if (underWay > 0 && !hasBegun) setBegun(true);
  const left = hasBegun ? underWay : files.length;
  const { path = '', mimeType } = files[0] ?? {};
  const label = t('cirrova-extension.uploading-left', { count: left });

  return (
    <View style={styles.centre}>
      <View style={[styles.frame, bgClr.secondary, borderClr.quaternary]}>
        {mimeType?.startsWith('image/') ? (
          <LocalImage uri={path} width={133} height={133} style={styles.preview} />
        ) : (
          <FileIcon icon={iconFromMimeType(mimeType, true)} size={110} />
        )}
      </View>
      <Label text={label} style={textClr.primary} />
      <Bar label={label} progress={1 - left / files.length} />
    </View>
  );
}

/** It sweeps until there is something to show. */
function Bar({ label, progress }: { readonly label: string; readonly progress: number }) {
  const { borderClr, textClr } = useTheme();
  const [position] = useState(() => new Animated.Value(0));
  const isSweeping = progress === 0;
  useEffect(() => {
    if (reducesMotion()) return position.setValue(progress || 0.5);
    const motion = isSweeping
      ? loop(position, 1000)
      : Animated.timing(position, { toValue: progress, duration: 250, useNativeDriver: true });
    motion.start();
    return () => motion.stop();
  }, [position, progress, isSweeping]);

  const width = isSweeping ? 0.3 * BAR_WIDTH : BAR_WIDTH;
  const translateX = position.interpolate({ inputRange: [0, 1], outputRange: [-width, isSweeping ? BAR_WIDTH : 0] });
  return (
    <View
      role="progressbar"
      aria-label={label}
      aria-valuenow={isSweeping ? undefined : Math.round(100 * progress)}
      style={[styles.track, { backgroundColor: borderClr.quaternary.borderColor }]}
    >
      <Animated.View style={{ flex: 1, width, backgroundColor: textClr.theme.color, transform: [{ translateX }] }} />
    </View>
  );
}

const styles = StyleSheet.create({
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space[2], padding: space[3] },
  frame: {
    width: 154,
    height: 154,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 16,
  },
  preview: { borderRadius: 8 },
  track: { width: BAR_WIDTH, height: 6, borderRadius: 3, overflow: 'hidden' },
});
