import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';
import { readChange } from '@/platform/appearance';
import { usb } from '@/store/actions/box/usb';
import { getSelectedDeviceName, getUsbName } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { Notice } from './parts';

interface Props {
  /** Without it, all files are copied. */
  readonly itemsCount?: number;
  readonly onCopyToUsb: () => void;
}

function messageOf(number?: number) {
  if (number === undefined) return t('usb-export.copy-all-files');
  return t(number === 1 ? 'usb-export.ready-to-copy-item' : 'usb-export.ready-to-copy-items', { number });
}

/** The last question before files go to the drive. It stands inside its host's dialog. */
export function CopyToUSBConfirmModal({ itemsCount, onCopyToUsb }: Props) {
  const { onCopyToUsbShowModal } = useActions(usb);
  const deviceName = useSelector(getSelectedDeviceName);
  const usbName = useSelector(getUsbName) || t('usb-general.usb');
  const hide = () => onCopyToUsbShowModal(false);
  const copy = () => {
    onCopyToUsb();
    hide();
  };
  const message = messageOf(itemsCount);
  // The dialog keeps its name.
  useEffect(() => readChange(message), [message]);
  return (
    <Notice
      picture="usbDrive"
      lead={message}
      primary={[t('usb-export.copy-now'), copy]}
      secondary={[t('usb-export.make-changes'), hide]}
    >
      <View>
        <End label={t('usb-export.copy-from')} name={deviceName} />
        <End label={t('usb-export.copy-to')} name={usbName} />
      </View>
    </Notice>
  );
}

function End({ label, name }: { readonly label: string; readonly name: string }) {
  const { textClr } = useTheme();
  return (
    <View style={styles.end}>
      <Label text={label.trim()} truncate style={[styles.label, styleAtoms.bold, textClr.theme]} />
      <Label text={name} truncate style={[styles.name, textClr.secondary]} />
    </View>
  );
}

const styles = StyleSheet.create({
  end: { flexDirection: 'row', gap: space[1] },
  label: { flex: 2, lineHeight: 26, textAlign: 'right' },
  name: { flex: 3, lineHeight: 26 },
});
