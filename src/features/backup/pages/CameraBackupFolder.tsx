import { ScrollView, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { MainHeaderComponent } from '@/components/page/FlowHeader';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { Spinner } from '@/components/page/Spinner';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { IS_PVO } from '@/config/flags';
import { column, Group } from '@/features/settings/lists';
import { folderName, storageName } from '@/features/uploads/picker/AlbumPicker';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import type { ScreenProps } from '@/navigation/screens';
import { backupActions } from '@/store/actions/content/uploads';
import { getCameraAutoBackupFolders } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { NextButton, SwitchRow } from './parts';
import { usePhoneFolders } from './phoneFolders';

interface CameraBackupFolderProps {
  /** On pvo the page then looks like a step of the set-up, and its way back is `onBack`. */
  readonly ftue?: boolean;
  readonly onBack?: () => void;
  /** Brings a button, which takes the place of the way back. */
  readonly onContinue?: () => void;
}

export const CameraBackupFolderScene = ({ params }: ScreenProps) => (
  <CameraBackupFolder {...(params as CameraBackupFolderProps)} />
);

/** Which folders of the phone are backed up besides those of the camera. */
export function CameraBackupFolder({ ftue, onBack, onContinue }: CameraBackupFolderProps) {
  const { bgClr, textClr } = useTheme();
  const { onSetAutoBackupFolder } = useActions(backupActions);
  const chosen = useSelector(getCameraAutoBackupFolders);
  const found = usePhoneFolders();
  const isStep = IS_PVO && ftue;
  const description = t('backup-other-folders-description');

  return (
    <Page>
      <NavigationBar
        defaultLeft={isStep || !onContinue}
        leftOnPress={isStep ? onBack : () => close('autoBackupFolders')}
        title={isStep ? undefined : t('tab-backup-folders')}
        noBorder={isStep}
      />
      <ScrollView style={!isStep && bgClr.tertiary} contentContainerStyle={column}>
        {isStep ? (
          <MainHeaderComponent topLabel={t('ftue.backup-folders-header')} bottomLabel={description} />
        ) : (
          <Label text={description} style={[styles.description, textClr.quaternary]} />
        )}
        {!found && <Spinner style={styles.instead} />}
        {found?.length === 0 && (
          <Label
            text={t('backup-other-folders-no-folders')}
            style={[styles.instead, styles.centred, textClr.primary]}
          />
        )}
        {found?.map(([storage, folders]) => (
          <Group key={storage} title={storageName(storage)}>
            {folders.map(({ path, title }) => (
              <SwitchRow
                key={path}
                labelText={folderName(storage, title)}
                switchValue={chosen[storage]?.some((folder) => folder.path === path)}
                onChange={() => onSetAutoBackupFolder(storage, title, path)}
              />
            ))}
          </Group>
        ))}
      </ScrollView>
      {onContinue && <NextButton text={t('sign-in-continue')} onPress={onContinue} />}
    </Page>
  );
}

const styles = StyleSheet.create({
  description: { paddingTop: space[2], paddingHorizontal: space[2], fontSize: 15, lineHeight: 21 },
  instead: { marginTop: 64 },
  centred: { textAlign: 'center' },
});
