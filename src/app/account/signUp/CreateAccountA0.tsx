/*
 * Holds the first and the last resort of a sign-up: the page that starts it and the page shown
 * when it cannot go on. Both only dispatch actions, open links and write log records; the hosted
 * page and the tokens are handled by the workflows. While a sign-in is running the first page is
 * busy, and its button is disabled then and without a network. The second page has no way back of
 * its own but clears what is left and logs out.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { openURL } from '@/components/links/openURL';
import { getCrhUpdatedPrivacyPolicyLink } from '@/components/links/privacyLinks';
import { StepButton, StepDrawing, StepLink, StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { ACCOUNT_CREATING_ERROR_HELP_LINK } from '@/config/constants';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { logSignIn } from '@/net/logs/records';
import { onCreateAccount, session } from '@/store/actions/app/session';
import { getIsOffline, getIsSigningIn, getLanguageIso } from '@/store/selectors';
import { useActions } from '@/store/useActions';

/** Tells what the account is for, and opens the hosted page on which it is made. */
export function CreateAccountA0() {
  const { onSignUpPressed } = useActions(onCreateAccount);
  const isBusy = useSelector(getIsSigningIn);
  const isOffline = useSelector(getIsOffline);
  const language = useSelector(getLanguageIso);
  // The language goes into the log record as well as into the link, so the record tells which
  // statement was opened.
  const openPrivacyStatement = () => {
    logSignIn('userOpenPrivacyPolicy', { language, source: 'CreateAccountA0' });
    openURL(getCrhUpdatedPrivacyPolicyLink(language));
  };

  return (
    <StepPage
      title={t('onboarding-create-account-one-account-title')}
      onBack={() => close('createAccountA0')}
      isBusy={isBusy}
      foot={
        <>
          <StepText style={styles.smallPrint}>
            {t('onboarding-legal-text-1')}
            <StepLink text={t('onboarding-privacy-statement')} onPress={openPrivacyStatement} />
            {t('onboarding-legal-text-2')}
          </StepText>
          <StepButton
            text={t('sign-in-continue')}
            testID="link-to-sign-in-continue"
            disabled={isOffline || isBusy}
            onPress={() => onSignUpPressed()}
          />
        </>
      }
    >
      <StepText text={t('onboarding-create-account-one-account')} />
      <StepPicture>
        <StepDrawing name="account" />
      </StepPicture>
    </StepPage>
  );
}

/**
 * Shared by the log records of the failure page, so that both name the same source.
 */
const FAILED = { source: 'CreateAccountA0Failed' };

/**
 * Needs neither props nor state, so it stands outside the component and stays the same function
 * across renders.
 */
function openHelp() {
  logSignIn('userOpenKbaLink', FAILED);
  openURL(ACCOUNT_CREATING_ERROR_HELP_LINK);
}

/** Where a sign-up or a sign-in ends that cannot go on. It starts over from the landing page. */
export function CreateAccountA0Failed() {
  const { onClearPreSession } = useActions(onCreateAccount);
  const { onLogout } = useActions(session);
  // Clearing comes before the logout: it resets the sign-up state, tokens included, so the next
  // attempt does not start with the pre-session of the failed one.
  const tryAgain = () => {
    logSignIn('userSelectTryAgain', FAILED);
    onClearPreSession();
    onLogout();
  };

  return (
    <StepPage title={t('something-went-wrong')}>
      <StepText text={t('onboarding-create-account-one-account-fail')} />
      <StepPicture>
        <StepDrawing name="error" />
      </StepPicture>
      <StepText style={styles.smallPrint}>
        {t('zeph.need-help')}{' '}
        <StepLink text={t('onboarding-create-account-one-account-fail-link')} onPress={openHelp} />
      </StepText>
      <StepButton text={t('try-again')} testID="link-to-try-again" onPress={tryAgain} />
    </StepPage>
  );
}

const styles = StyleSheet.create({
  smallPrint: { alignSelf: 'center', maxWidth: 400, fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
