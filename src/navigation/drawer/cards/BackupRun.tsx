import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { Icon } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { Picture } from '@/components/pictures/Picture';
import { Label } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme, useThemeName } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { SIZE_200_C, SYNCING_THUMBNAIL_ID } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { getGetThumbnailSource } from '@/net/bound';
import { transfers } from '@/platform/transfers';
import type { BackupProgress } from '@/platform/transfers/types';
import { getCameraDeviceIdAutoBackupTo, getCurrentDeviceID } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { isOnHold, isSyncing, shareDone } from './backupRules';

interface BackupRunProps {
  readonly progress: BackupProgress;
  readonly heading: string;
  readonly isOnline: boolean;
}

/** A backup that runs or is paused: how much is left, the item that is on its way, and on iOS a way to pause. */
export function BackupRun({ progress, heading, isOnline }: BackupRunProps) {
  const { textClr } = useTheme();
  const isPaused = isOnHold(progress);
  // What the person has asked for, until a record shows that it has happened.
  const [wish, setWish] = useState<'pausing' | 'resuming'>();
  if (wish === (isPaused ? 'pausing' : 'resuming')) setWish(undefined);

  const togglePause = () => {
    setWish(isPaused ? 'resuming' : 'pausing');
    transfers.toggleBackupPaused(!progress.isPaused);
  };
  const pause = wish ?? (isPaused && 'paused');
  const status = pause ? t(`auto-backup-card.${pause}`) : heading;
  const showsRun = isOnline || isPaused;

  return (
    <View style={styles.run}>
      <View style={styles.status}>
        <Label text={status} style={[styles.text, textClr.primary]} />
        {showsRun && <ProgressBar label={status} value={shareDone(progress)} isGray={isPaused} />}
      </View>
      {showsRun && isIOS && (
        <IconButton
          name={isPaused ? 'play' : 'pause'}
          accessibilityLabel={t(isPaused ? 'auto-backup-card.resume-a11y' : 'auto-backup-card.pause-a11y')}
          disabled={!!wish}
          onPress={togglePause}
          style={[styles.pause, wish && styleAtoms.op3]}
        />
      )}
      {showsRun && <Thumbnail progress={progress} />}
    </View>
  );
}

interface ProgressBarProps {
  readonly label: string;
  readonly value: number;
  readonly isGray: boolean;
}

function ProgressBar({ label, value, isGray }: ProgressBarProps) {
  const themeName = useThemeName();
  const isDark = themeName === 'dark';
  const accent = IS_ULO && !isDark ? colors[themeName] : colors.default;
  const percent = Math.round(100 * Math.min(1, Math.max(0, value)));
  return (
    <View
      role="progressbar"
      aria-label={label}
      aria-valuenow={percent}
      style={[styles.track, { backgroundColor: isDark ? colors.fontGrey : colors.grayBorder }]}
    >
      <View style={[styles.done, { width: `${percent}%`, backgroundColor: isGray ? colors.gray999 : accent }]} />
    </View>
  );
}

/** Pictures come from the selected box, on which the id of another box's file would name some other file. */
function thumbnailOf(state: RootState, id?: string) {
  if (!id || getCameraDeviceIdAutoBackupTo(state) !== getCurrentDeviceID(state)) return undefined;
  return getGetThumbnailSource(state)(id, { size: SIZE_200_C }).uri;
}

function Thumbnail({ progress }: { readonly progress: BackupProgress }) {
  const { bgClr, tintClr } = useTheme();
  const id = progress.ThumbnailFileId === SYNCING_THUMBNAIL_ID ? undefined : progress.ThumbnailFileId;
  const uri = useSelector((state: RootState) => thumbnailOf(state, id));
  const isWaiting = isSyncing(progress) && !(isIOS && progress.isPaused);
  // The sign lies beneath the picture, and so stands in for one that does not load.
  return (
    <View aria-hidden style={[styles.thumbnail, bgClr.quaternary]}>
      {isWaiting ? <Spinner size="small" /> : <Icon name="photos" size={18} style={tintClr.quinary} />}
      {uri ? <Picture uri={uri} style={StyleSheet.absoluteFill} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  run: { flexDirection: 'row', alignItems: 'center', gap: 14, paddingVertical: 8, paddingHorizontal: 14 },
  status: { flex: 1, gap: 8, paddingVertical: 4 },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '500' },
  track: { height: 4, borderRadius: 2, overflow: 'hidden' },
  done: { height: '100%' },
  pause: { marginHorizontal: -8 },
  thumbnail: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    overflow: 'hidden',
  },
});
