import { useSelector } from 'react-redux';
import { openURL } from '@/components/links/openURL';
import { useTheme } from '@/components/theme/useTheme';
import { IS_PVO } from '@/config/flags';
import { EULA_VERSION } from '@/config/legal';
import { t } from '@/i18n/t';
import { navToScene, pop } from '@/navigation/nav';
import { eula } from '@/store/actions/app/agreements';
import { getEULAVersion, getToken } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { LegalPage } from '../LegalPage';
import { licence } from './licence';

const isEmail = (address: string) => /^[^\s@/]+@[^\s@/]+$/.test(address);

/** Some addresses are written in capitals, like the notice around them. */
function openLink(text: string) {
  const address = text.toLowerCase();
  openURL(isEmail(address) ? `mailto:${address}` : address);
}

/** Asks for the licence agreement of this build, and shows it for reading once it is accepted. */
export function EndUserLicenseAgreement() {
  const { onLicenseAgree } = useActions(eula);
  const { bgClr, textClr } = useTheme();
  const isAccepted = useSelector(getEULAVersion) === EULA_VERSION;
  const isSignedIn = !!useSelector(getToken);

  const agreeButton = {
    accessibilityLabel: t('EULA.eula-agree-button'),
    style: IS_PVO && bgClr.secondary,
    textStyles: IS_PVO && textClr.primary,
    onPress() {
      // Somebody who is signed in was interrupted by a new version, and goes on where they were.
      if (isSignedIn) pop();
      else navToScene('landing');
      onLicenseAgree(EULA_VERSION);
    },
  };
  const purpose = isAccepted ? { title: t('license-agreement') } : { agreeButton };

  return (
    <LegalPage scene="endUserLicenseAgreement" document={licence} titlePosition={1} openLink={openLink} {...purpose} />
  );
}
