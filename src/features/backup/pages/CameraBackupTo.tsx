import { useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { Group, ListPage } from '@/features/settings/lists';
import { DestinationRow, rowOfDevice } from '@/features/uploads/destination/FolderList';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { backupActions } from '@/store/actions/content/uploads';
import { getApprovedDevices, getCameraDeviceIdAutoBackupTo } from '@/store/selectors';
import { useActions } from '@/store/useActions';

/** Which of the person's boxes gets the backup. */
export function CameraBackupTo() {
  const { onSetBackupToDevice } = useActions(backupActions);
  // The rows stay as they were when the page opened, so that none moves under the finger.
  const [devices] = useState(useSelector(getApprovedDevices));
  const chosenId = useSelector(getCameraDeviceIdAutoBackupTo) ?? null;

  return (
    <ListPage title={t('tab-backup-to')} onBack={() => close('backupTo')}>
      <Group>
        <View role="radiogroup" aria-label={t('auto-camera-backup-to')}>
          {devices.map((device) => (
            <DestinationRow
              key={device.deviceId}
              row={rowOfDevice(device)}
              chosenId={chosenId}
              onChoose={(deviceId) => device.cloudConnected && onSetBackupToDevice({ deviceId })}
            />
          ))}
        </View>
      </Group>
    </ListPage>
  );
}
