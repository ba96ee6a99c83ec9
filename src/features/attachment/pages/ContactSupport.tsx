import { useContext } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { ownTap } from '@/components/button/leading';
import { openURL } from '@/components/links/openURL';
import { BarTextButton } from '@/components/page/NavigationBar';
import { StepButton, StepDrawing, StepPage, StepPicture, StepText, WayOutContext } from '@/components/page/StepPage';
import { useTheme } from '@/components/theme/useTheme';
import { CUSTOMER_SUPPORT_LINK } from '@/config/constants';
import { byEdition, IS_PVO, IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { navToScene, popToOrBack, prevScene } from '@/navigation/nav';
import type { ScreenProps } from '@/navigation/screens';
import { logStep } from '@/net/logs/records';
import { session } from '@/store/actions/app/session';
import { onBoarding } from '@/store/actions/box/onboarding';
import { getSessionId } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { onboardingSelector } from '../selectors';

interface ContactSupportProps {
  /** The person came from the settings, and may go back there. */
  readonly fromWifiSettings?: boolean;
  /** In place of starting the edition's set-up anew. */
  readonly tryAgain?: () => void;
  /** In place of the usual way out. */
  readonly onBack?: () => void;
  /** The bar stays empty, so the heading stands where it does on the pages before. */
  readonly noNavBar?: boolean;
  readonly secondaryBtnLabel?: string;
  readonly secondaryBtnAction?: () => void;
}

/** Support finds a person's logs by so many characters from the end of the session's id. */
const SESSION_CODE_LENGTH = 8;
const RETRY_LOG = byEdition({ ulo: 'navToBleOnboarding', crh: 'navToCrhOnboarding', pvo: 'navToPvoOnboarding' });

const leave = () => popToOrBack(!IS_ULO || prevScene() === 'zephWifiInfo' ? 'settings' : 'activity');

export function SessionCode() {
  const { textClr } = useTheme();
  const code = useSelector(getSessionId)?.slice(-SESSION_CODE_LENGTH) ?? '';
  return <StepText text={`${t('session-pin')} ${code}`} style={[styles.code, textClr.primary]} />;
}

/** Who has a box goes back to the app instead. */
export function SignOutWithoutBox({ onSignOut }: { readonly onSignOut: () => void }) {
  const { textClr } = useTheme();
  const { hasBox } = useSelector(onboardingSelector);
  if (hasBox) return null;
  return <BarTextButton text={t('sign-out')} color={textClr.theme.color} onPress={ownTap(onSignOut)} />;
}

/** Where a set-up ends that cannot go on by itself. */
export function ContactSupport({ fromWifiSettings, tryAgain, onBack, noNavBar, ...second }: ContactSupportProps) {
  const { hasBox, ...errors } = useSelector(onboardingSelector);
  const { onClearErroredAttachUserToDevice } = useActions(onBoarding);
  const { onLogout } = useActions(session);
  const wayOut = useContext(WayOutContext);
  const mayLeave = !noNavBar && (fromWifiSettings || hasBox);

  function startAgain() {
    logStep(RETRY_LOG, { source: 'ContactSupport _tryAgain' });
    if (tryAgain) return tryAgain();
    if (IS_ULO) return navToScene(fromWifiSettings ? 'zephWiFiSettings' : 'zephOnBoarding');
    if (errors.alreadyOnboardedError || errors.alreadyOnboardedErrorSecurityCode) onClearErroredAttachUserToDevice();
    navToScene('soreloOnBoarding', { fromSettings: fromWifiSettings });
  }

  return (
    <StepPage
      title={t('customer-support')}
      onBack={onBack ?? wayOut ?? (mayLeave ? leave : undefined)}
      right={<SignOutWithoutBox onSignOut={() => onLogout()} />}
    >
      <StepText text={t(IS_ULO ? 'contact-support-description-new-2' : 'contact-support-description-new')} />
      {!IS_PVO && <SessionCode />}
      <StepPicture>
        <StepDrawing name="support" />
      </StepPicture>
      <StepButton
        text={t('customer-support')}
        testID="customer-support"
        onPress={() => openURL(CUSTOMER_SUPPORT_LINK)}
      />
      <StepButton
        primary={false}
        text={second.secondaryBtnLabel ?? t(IS_ULO ? 'zeph.soft-ap-retry-ulo' : 'or-try-again')}
        testID="or-try-again"
        onPress={() => (second.secondaryBtnAction ?? startAgain)()}
      />
    </StepPage>
  );
}

export const ContactSupportScene = ({ params }: ScreenProps) => (
  <ContactSupport fromWifiSettings={!!params.fromWifiSettings} />
);

const styles = StyleSheet.create({
  code: { fontWeight: '700', textAlign: 'center', paddingTop: 8 },
});
