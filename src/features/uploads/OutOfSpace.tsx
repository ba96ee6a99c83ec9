import { decodeHTML } from 'entities/decode';
import { useSelector } from 'react-redux';
import { Dialog } from '@/components/dialogs/Dialog';
import { DialogButton, DialogText } from '@/components/dialogs/ModalDialog';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { getFullDeviceName, getIsUploadToAnotherDevice, getSelectedDeviceName } from '@/store/selectors';

const dismiss = () => close('outOfSpace');

/** Says that an upload has found the box full: one of the person's own, or that of somebody who shares a folder. */
export function OutOfSpace() {
  const fullName = useSelector(getFullDeviceName);
  const isOthers = useSelector(getIsUploadToAnotherDevice) && !fullName;
  const selectedName = useSelector(getSelectedDeviceName);
  const deviceName = decodeHTML(fullName || selectedName);
  const title = isOthers ? t('device-full-modal-title-shared-tab') : t('device-full-modal-title', { deviceName });
  const body = isOthers ? t('device-full-modal-body-shared-tab') : t('device-full-modal-body', { deviceName });
  return (
    <Dialog role="alertdialog" title={title} onEscape={dismiss}>
      <DialogText paragraphs={[body]} />
      <DialogButton label={t('okay')} testID="button-okay" onPress={dismiss} />
    </Dialog>
  );
}
