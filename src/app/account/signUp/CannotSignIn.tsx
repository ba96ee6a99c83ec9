/*
 * Shows static advice with a link to support and two ways back to the sign-in, one in the bar and
 * one as a button. The edition flags decide which texts appear and where the support link leads.
 * It reads no store state and is marked as working offline.
 */
import { openURL } from '@/components/links/openURL';
import { StepButton, StepDrawing, StepLink, StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { useTheme } from '@/components/theme/useTheme';
import { CUSTOMER_SUPPORT_LINK, HELP_CENTER_LINK, HELP_CENTER_LINK_PVO_STREVON } from '@/config/constants';
import { IS_PVO, IS_STREVON } from '@/config/flags';
import { DEFAULT_DEVICE_NAME, DEFAULT_PHYSICAL_DEVICE_NAME, PRODUCT_WEBSITE } from '@/config/products';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';

/**
 * Matters only where `IS_PVO` holds. `IS_STREVON` without `IS_PVO` still leads to the customer
 * support link.
 */
const PVO_HELP = IS_STREVON ? HELP_CENTER_LINK_PVO_STREVON : HELP_CENTER_LINK;
const openSupport = () => openURL(IS_PVO ? PVO_HELP : CUSTOMER_SUPPORT_LINK);
/**
 * Closes this scene by its name, and serves the bar as well as the button.
 */
const goBack = () => close('cannotSignIn');

/** Tells somebody without an account how to come by one. */
export function CannotSignIn() {
  const { bgClr, textClr } = useTheme();
  const productName = DEFAULT_DEVICE_NAME;
  return (
    <StepPage title={t('account-required')} onBack={goBack} worksOffline>
      {!IS_STREVON && (
        <StepText>
          {t('account-required-description-1', { productName: DEFAULT_PHYSICAL_DEVICE_NAME })}
          {t('account-required-description-link')}
        </StepText>
      )}
      <StepText text={t('account-required-description-2', { productName, productWebsite: PRODUCT_WEBSITE })} />
      <StepText>
        <StepLink text={t('ftue.contact-customer-support')} onPress={openSupport} />
      </StepText>
      <StepPicture>
        <StepDrawing name="invite" />
      </StepPicture>
      <StepButton
        text={t('ftue.back-to-sign-in')}
        testID="ftue.back-to-sign-in"
        onPress={goBack}
        style={bgClr.secondary}
        textStyles={textClr.primary}
      />
    </StepPage>
  );
}
