// The cards that ask for an update, of the box and of the app. Their host pages decide when they are drawn.
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { openURL } from '@/components/links/openURL';
import { Illustration } from '@/components/list/Illustration';
import { DEFAULT_DEVICE_NAME as productName } from '@/config/products';
import { NoticeCard } from '@/features/remoteConfig/notices';
import { t } from '@/i18n/t';
import { sendFuhLogs } from '@/net/logs/records';
import { forceUpdate } from '@/store/actions/app/configuration';
import { firmware } from '@/store/actions/box/devices';
import { getUloUpdateUrl } from '@/store/selectors';
import { useActions } from '@/store/useActions';

export function FirmwareUpdateHelper() {
  const { onShowFirmwareUpgradeHelper } = useActions(firmware);
  const openHelper = () => {
    sendFuhLogs('userOpenFuhHelperFlow');
    onShowFirmwareUpgradeHelper();
  };
  return (
    <NoticeCard
      picture={<Illustration name="firmware" size={64} />}
      text={t('firmware-upgrade.fuh-card-header', { productName })}
      onPress={leading(openHelper)}
    />
  );
}

export function UpdateAvailableCard() {
  const uloUpdateUrl = useSelector(getUloUpdateUrl);
  const { onToggleUpdateCardVisible } = useActions(forceUpdate);
  const hide = () => onToggleUpdateCardVisible(false);
  const openStore = () => {
    openURL(uloUpdateUrl);
    hide();
  };
  return (
    <NoticeCard
      title={t('force-update.app-needs-update', { productName })}
      text={t('force-update.select-to-install')}
      onPress={leading(openStore)}
      onDismiss={leading(hide)}
    />
  );
}
