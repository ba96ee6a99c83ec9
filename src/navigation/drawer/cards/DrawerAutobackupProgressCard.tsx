import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { openURL } from '@/components/links/openURL';
import { showAlert } from '@/components/prompts/showAlert';
import { switchBackupOn } from '@/components/prompts/switchBackupOn';
import { SwitchToggleWithLabel } from '@/components/settings/choices';
import { colors } from '@/components/theme/colors';
import { useThemeName } from '@/components/theme/useTheme';
import { BACKUP_PROGRESS_LEARN_MORE_LINK } from '@/config/constants';
import { IS_PVO, PROJECT_TYPE } from '@/config/flags';
import { t } from '@/i18n/t';
import { feelTap } from '@/platform/haptics';
import { backupActions } from '@/store/actions/content/uploads';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { navToScene } from '../../nav';
import { BackupRun } from './BackupRun';
import { type CardType, cardHeading, cardType, filesLeft, isOnHold } from './backupRules';
import { Card, CardLine, type Sign } from './Card';
import { useBackupProgress } from './useBackupProgress';

/** Which of several boxes gets the photos. The product's name could be read as any of them, or be that of another. */
const getPlace = (state: RootState) =>
  select.getNameAmongSeveral(state, select.getCameraDeviceIdAutoBackupTo(state) ?? '');

/** Only of the selected box the app knows more than that it does not answer. One that the cloud has lost may be at it still. */
function getWork(state: RootState) {
  if (select.getCameraDeviceIdAutoBackupTo(state) !== select.getCurrentDeviceID(state)) return undefined;
  if (select.getIsDeviceMigrating(state)) return 'device-update.updating';
  return select.getIsDbRecovering(state) ? 'db-recovering-header' : undefined;
}

const getCardState = structured({
  isAutoBackupEnabled: select.getAutoBackupSettings,
  useCellDataSettings: select.getUseCellDataSettings,
  connectionType: select.getConnectionType,
  isOnline: (state) => !!select.getIsOnline(state),
  isAccessDeniedError: select.getIsBackupAccessDeniedError,
  isErrorStateWasShown: select.getIsErrorStateWasShown,
  isBreadcrumbEnabled: select.getBreadcrumbsAutoBackupCardIsEnabled,
  place: getPlace,
  work: getWork,
  destination: (state) => `${select.getCameraDeviceIdAutoBackupTo(state)}/${select.getCameraRootIdAutoBackupTo(state)}`,
});

const SIGNS: Readonly<Record<CardType, Sign>> = {
  CELL_CONNECTION_WARNING: 'wifi-strong',
  CONNECTING_TO_DEVICE: 'box',
  DEVICE_IS_OFFLINE: 'unreachable',
  LOW_POWER: 'low-power',
  DEVICE_FULL: 'warning',
  PREPARING_BACKUP: 'backup',
  BACKING_UP: 'backup',
  BACKUP_COMPLETE: 'done',
  BACKUP_COMPLETE_WITH_ERRORS: 'error',
};

/** How the backup of the camera's photos stands, or a switch to turn it on. */
export function DrawerAutobackupProgressCard() {
  const { onAutoBackupToggleBreadcrumbs, onErrorStateWasShown } = useActions(backupActions);
  const state = useSelector(getCardState);
  const { progress, forget } = useBackupProgress();
  if (IS_PVO && (progress.isAccessDenied || state.isAccessDeniedError))
    return <ReadOnlyCard isRootNotFound={!!progress.isRootNotFound} onTurnedOff={forget} />;

  const { isOnline } = state;
  const type = cardType(progress, state);
  // Whoever makes room on the phone goes by this, so what is missing is told also once its explanation was opened.
  const isIncomplete = type === 'BACKUP_COMPLETE' && filesLeft(progress) !== 0;
  const told = isIncomplete ? 'BACKUP_COMPLETE_WITH_ERRORS' : type;
  const heading = cardHeading(told, progress, isOnline, state);
  const waitsForWifi = type === 'CELL_CONNECTION_WARNING';
  const hasErrors = type === 'BACKUP_COMPLETE_WITH_ERRORS';
  const isOff = state.isAutoBackupEnabled === false && !isOnHold(progress);
  const isRun = !isOff && (isOnHold(progress) || type === 'BACKING_UP');
  const isStatus = !isOff && !isRun;

  const onPress = () => {
    if (state.isBreadcrumbEnabled) onAutoBackupToggleBreadcrumbs('all', false);
    if (waitsForWifi) navToScene('backup');
    if (!hasErrors) return;
    onErrorStateWasShown(true);
    openURL(BACKUP_PROGRESS_LEARN_MORE_LINK);
  };
  return (
    <Card onPress={onPress} isButton={isStatus && (waitsForWifi || hasErrors)}>
      {isOff && (
        <SwitchToggleWithLabel
          labelText={t(`auto-backup-card.backup-is-off.title.${PROJECT_TYPE}`)}
          labelStyle={styles.off}
          accessibilityLabel={t('auto-backup-card.backup-is-off.title-a11y')}
          onChange={toggleAutoBackupOn}
        />
      )}
      {isRun && <BackupRun key={state.destination} progress={progress} heading={heading} isOnline={isOnline} />}
      {isStatus && (
        <CardLine
          sign={isOnline ? SIGNS[told] : 'offline'}
          text={heading}
          offer={hasErrors && isOnline ? t('learn-more') : undefined}
        />
      )}
    </Card>
  );
}

function toggleAutoBackupOn() {
  feelTap();
  switchBackupOn({
    chooseShare: () => navToScene('backup', { isFromDrawer: true }),
    chooseFolders: () => navToScene('autoBackupFolders'),
  });
}

interface ReadOnlyCardProps {
  readonly isRootNotFound: boolean;
  readonly onTurnedOff: () => void;
}

/** The folder of the backup may no longer be written to, or is gone. */
function ReadOnlyCard({ isRootNotFound, onTurnedOff }: ReadOnlyCardProps) {
  const { onAutoBackupSet, onSetBackupFolderAccessEnabled } = useActions(backupActions);
  const isDark = useThemeName() === 'dark';

  const turnOff = () => {
    onSetBackupFolderAccessEnabled();
    onAutoBackupSet(false);
    onTurnedOff();
  };
  const explain = () =>
    showAlert({
      title: t('backup-read-only-alert-title'),
      message: t(isRootNotFound ? 'backup-root-not-found-alert-message' : 'backup-read-only-alert-message'),
      action: isRootNotFound ? turnOff : undefined,
      noCancelButton: true,
    });
  return (
    <Card isButton onPress={explain} style={!isDark && styles.error}>
      <CardLine sign="error" text={t('backup-read-only-error-message')} />
    </Card>
  );
}

const styles = StyleSheet.create({
  off: { fontSize: 14, fontWeight: '500' },
  error: { backgroundColor: colors.errorBackground, borderColor: colors.errorBackground },
});
