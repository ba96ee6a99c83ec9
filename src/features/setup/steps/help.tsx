// The pages for a set-up that has got stuck.
import { openURL } from '@/components/links/openURL';
import { StepButton, StepDrawing, StepLink, StepPage, StepText } from '@/components/page/StepPage';
import { CUSTOMER_SUPPORT_LINK, OPEN_NETWORK_TROUBLESHOOTING_LINK, ZEPH_DEVICE_ID } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { SessionCode, SignOutWithoutBox } from '@/features/attachment/pages/ContactSupport';
import { LightQuestion } from '@/features/attachment/pages/LightQuestion';
import { t } from '@/i18n/t';
import { Notice } from './Notice';

/** A sentence that ends in the link to the guide. */
const GuideText = ({ lead }: { readonly lead: string }) => (
  <StepText>
    {lead}
    <StepLink
      text={t('contact-support-description-new-3-1')}
      onPress={() => openURL(OPEN_NETWORK_TROUBLESHOOTING_LINK)}
    />
    {t('contact-support-description-new-3-2')}
  </StepText>
);

interface LedCheckProps {
  /** In place of the usual question below the heading. */
  readonly text?: string;
  readonly onSolid: () => void;
  readonly onBlinking: () => void;
  readonly onHelp: () => void;
  readonly onBack?: () => void;
}

export function LedCheck({ text = t('zeph.check-light-description'), onHelp, onBack, ...answers }: LedCheckProps) {
  const foot = <StepButton primary={false} text={t('zeph.need-help')} testID="need-help" onPress={() => onHelp()} />;
  return (
    <StepPage title={t('zeph.check-light')} onBack={onBack} foot={foot} worksOffline>
      <StepText text={text} />
      <LightQuestion {...answers} solidLabel={t('zeph.solid-light')} blinkingLabel={t('zeph.blinking-light')} />
    </StepPage>
  );
}

interface NoInternetProps {
  readonly wifiName: string;
  readonly onSwitchWiFi: () => void;
  readonly onHelp: () => void;
}

export const NoInternetScreen = ({ wifiName, onSwitchWiFi, onHelp }: NoInternetProps) => (
  <Notice
    title={t('zeph.internet-not-connected')}
    texts={[t('zeph.wifi-has-no-internet', { wifiName }), t('zeph.wifi-has-no-internet-1')]}
    picture={<StepDrawing name="unreachable" />}
    primary={{ text: t('change-wi-fi'), onPress: onSwitchWiFi }}
    secondary={{ text: t('zeph.need-help'), onPress: onHelp }}
  />
);

interface RetryProps {
  /** One of `ZEPH_DEVICE_ID`. */
  readonly retryScreenState: string;
  readonly wifiName: string;
  readonly showRetryButton: boolean;
  readonly onRetryReadDeviceId: () => void;
  readonly onSwitchWiFi: () => void;
  readonly onContactSupport: () => void;
}

/** The box is in the Wi-Fi, but has told no id, or could not be attached. */
export function RetryReadDeviceIdScreen({ retryScreenState, wifiName, showRetryButton, ...exits }: RetryProps) {
  const common = {
    picture: <StepDrawing name="unreachable" />,
    primary: showRetryButton ? { text: t('zeph.retry'), onPress: exits.onRetryReadDeviceId } : undefined,
  };
  if (retryScreenState === ZEPH_DEVICE_ID['0010']) {
    return (
      <Notice
        {...common}
        title={t('zeph.read-device-id-retry-header-1')}
        texts={[t('zeph.read-device-id-retry-text-1', { wifiName })]}
        secondary={{ text: t('zeph.switch-wifi'), onPress: exits.onSwitchWiFi }}
      >
        <GuideText lead={t('zeph.read-device-id-retry-text-4')} />
      </Notice>
    );
  }
  const isLate = retryScreenState === ZEPH_DEVICE_ID['0000'];
  return (
    <Notice
      {...common}
      title={t('zeph.read-device-id-retry-header')}
      texts={[t(isLate ? 'zeph.read-device-id-retry-text-3' : 'zeph.read-device-id-retry-text-2')]}
      secondary={{ text: t('contact-support'), onPress: exits.onContactSupport }}
    />
  );
}

interface SupportProps {
  readonly onRetry: () => void;
  readonly onSignOut: () => void;
}

export const SupportPage = ({ onRetry, onSignOut }: SupportProps) => (
  <Notice
    title={t('customer-support')}
    // On a phone the texts fill the page.
    picture={isTablet && <StepDrawing name="support" />}
    right={<SignOutWithoutBox onSignOut={onSignOut} />}
    primary={{ text: t('zeph.retry'), onPress: onRetry }}
    secondary={{ text: t('customer-support'), onPress: () => openURL(CUSTOMER_SUPPORT_LINK) }}
  >
    <GuideText lead={t('contact-support-description-new-3', { productName: DEFAULT_DEVICE_NAME })} />
    <StepText text={t('contact-support-description-new-4')} />
    <SessionCode />
  </Notice>
);
