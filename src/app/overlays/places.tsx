import type { ComponentType } from 'react';
import { useSelector } from 'react-redux';
import { Connecting } from '@/components/connection/Connecting';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { PrivacyStatement } from '@/features/consent/PrivacyStatement';
import { UpdatedAnalytics } from '@/features/consent/ProductImprovement';
import { AutoBackupTips } from '@/features/engagements/AutoBackupTips';
import { FirmwareUpdateHelperComponent } from '@/features/firmware/FirmwareUpdateHelperComponent';
import { NotificationDetailedView } from '@/features/notifications/detail/NotificationDetailedView';
import { EolPopUp } from '@/features/remoteConfig/endOfLife/views';
import { RemoteMessagePopUp } from '@/features/remoteConfig/message/views';
import { WhatsNewPage } from '@/features/remoteConfig/update/WhatsNewPage';
import { t } from '@/i18n/t';
import { navToScene } from '@/navigation/nav';
import { actions } from '@/store/actions';
import { getCurrentDeviceObject } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import type { Place } from './due';

/** Covers the app while it switches to another box. */
function SwitchingDevice() {
  const name = useSelector(getCurrentDeviceObject).name || DEFAULT_DEVICE_NAME;
  return (
    <ModalLayer isPage label={name}>
      <Connecting name={name} />
    </ModalLayer>
  );
}

function SigningOut() {
  return (
    <ModalLayer isPage label={t('signing-out')}>
      <Connecting text={t('signing-out')} />
    </ModalLayer>
  );
}

function DuplicatesFound() {
  const { onDDToastHide } = useActions(actions.dd);
  const learnMore = () => {
    onDDToastHide();
    navToScene('dd');
  };
  return (
    <ModalDialog
      ddPopup
      title={t('dd-4')}
      text={t('dd-3')}
      confirmAction={learnMore}
      cancelAction={() => onDDToastHide()}
    />
  );
}

/**
 * What the host draws in each of its places; `due.ts` says when. An overlay that fills the screen lies on
 * `<ModalLayer isPage>`.
 */
export const places: { readonly [Name in Place]: ComponentType } = {
  signingOut: SigningOut,
  privacyStatement: PrivacyStatement,
  updatedAnalytics: UpdatedAnalytics,
  autoBackupTips: AutoBackupTips,
  endOfLife: EolPopUp,
  remoteMessage: RemoteMessagePopUp,
  whatsNew: WhatsNewPage,
  notificationDetail: NotificationDetailedView,
  firmwareUpdateHelper: FirmwareUpdateHelperComponent,
  connecting: SwitchingDevice,
  duplicates: DuplicatesFound,
};
