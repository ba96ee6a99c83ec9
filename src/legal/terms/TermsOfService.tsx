import { useSelector } from 'react-redux';
import { openURL } from '@/components/links/openURL';
import { isTablet } from '@/config/phone';
import { t } from '@/i18n/t';
import { setTermsOfServiceStatusByUserId } from '@/storage/person';
import { settingsActions } from '@/store/actions/app/settings';
import { getUserId } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { LegalPage } from '../LegalPage';
import { terms } from './terms';

/** The terms of the store of apps. The apps page shows them in place of its content until the person has agreed. */
export function TermsOfService() {
  const { onTermsOfServiceShow } = useActions(settingsActions);
  const userId = useSelector(getUserId);

  function agree() {
    // An agreement that cannot be stored holds for now, and is asked for again at the next sign-in.
    if (userId) setTermsOfServiceStatusByUserId(userId).catch(() => {});
    onTermsOfServiceShow(false);
  }

  return (
    <LegalPage
      scene="apps"
      document={terms}
      title={t('terms-of-service')}
      isLarge={isTablet}
      openLink={openURL}
      agreeButton={{ onPress: agree, accessibilityLabel: t('EULA.eula-agree-button') }}
    />
  );
}
