// The pages on which the person only waits.
import { DEVICE_NAME_ZEPH } from '@/config/constants';
import { t } from '@/i18n/t';
import { BoxPicture, Notice, Waiting } from './Notice';

interface ScanningSpinnerProps {
  /** A later scan asks the person to move closer. */
  readonly step: 'firstScan' | 'laterScan' | 'joining';
  readonly showReconnectingText?: boolean;
}

export function ScanningSpinnerScreen({ step, showReconnectingText }: ScanningSpinnerProps) {
  if (step === 'joining') {
    const caption = t(
      showReconnectingText ? 'zeph.reconnecting-to-wifi-network' : 'zeph.zeph-soft-ap-joining-network-text',
    );
    const picture = <BoxPicture sign="waiting" caption={caption} />;
    return <Notice title={t('zeph.zeph-soft-ble-joining-network')} picture={picture} />;
  }
  return (
    <Notice
      title={t('zeph.searching-for-your-device')}
      texts={step === 'laterScan' ? [t('zeph.searching-zeph-description', { productName: DEVICE_NAME_ZEPH })] : []}
      picture={<Waiting size={64} />}
    />
  );
}

export const ConnectedScreen = () => (
  <Notice
    title={t('zeph.wifi-connected')}
    picture={<BoxPicture sign="wifi-strong" caption={t('zeph.ulo-connected-to-wifi')} />}
  />
);

const LABELS = ['zeph.setting-up-zeph-1', 'zeph.setting-up-zeph-2', 'zeph.setting-up-zeph-3'] as const;

export const GettingReadyScreen = ({ label }: { readonly label: number }) => (
  <Notice
    title={t('zeph.getting-ready')}
    picture={<BoxPicture sign="waiting" caption={t(LABELS[label] ?? LABELS[2])} />}
  />
);
