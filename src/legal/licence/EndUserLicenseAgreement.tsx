import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '@/components/button/Button';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { useTheme } from '@/components/theme/useTheme';
import { IS_PVO } from '@/config/flags';
import { EULA_VERSION } from '@/config/legal';
import { isTablet } from '@/config/phone';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { navToScene, pop } from '@/navigation/nav';
import { eula } from '@/store/actions/app/agreements';
import { getEULAVersion, getLanguage, getToken } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import type { LegalText } from '../legalText';
import { LicenceParagraph } from './LicenceParagraph';

const english = (): Promise<LegalText> => import('./texts/en').then(({ en }) => en);

const LICENCES: Readonly<Record<string, (() => Promise<LegalText>) | undefined>> = { en: english };

/** The agreement in a language. Nobody is asked to agree to an empty page: where the language has no text, it is English. */
export const loadLicence = (language: string) => (LICENCES[language] ?? english)();

/** Asks for the licence agreement of this build, and shows it for reading once it is accepted. */
export function EndUserLicenseAgreement() {
  const isAccepted = useSelector(getEULAVersion) === EULA_VERSION;
  const text = useLicence(useSelector(getLanguage));

  return (
    <Page>
      {isAccepted && <NavigationBar defaultLeft leftOnPress={() => pop()} title={t('license-agreement')} />}
      <ScrollView style={styles.scroll} contentContainerStyle={[styles.text, !isAccepted && styles.textWithoutBar]}>
        {Object.entries(text).map(([key, paragraph], position) => (
          <LicenceParagraph key={key} paragraph={paragraph} position={position} />
        ))}
      </ScrollView>
      {!isAccepted && <AgreeFooter />}
    </Page>
  );
}

function AgreeFooter() {
  const { onLicenseAgree } = useActions(eula);
  const { bgClr, borderClr, textClr } = useTheme();
  const isSignedIn = !!useSelector(getToken);
  const agree = () => {
    // Somebody who is signed in was interrupted by a new version, and goes on where they were.
    if (isSignedIn) pop();
    else navToScene('landing');
    onLicenseAgree(EULA_VERSION);
  };

  return (
    <View style={[styles.footer, borderClr.quaternary]}>
      <Button
        largeButton
        text={upperCase(t('EULA.eula-agree-button'))}
        accessibilityLabel={t('EULA.eula-agree-button')}
        testID="link-to-sign-in-page"
        onPress={agree}
        style={IS_PVO && bgClr.secondary}
        textStyles={IS_PVO && textClr.primary}
      />
    </View>
  );
}

const NOTHING_YET: LegalText = {};

function useLicence(language: string) {
  const [text, setText] = useState(NOTHING_YET);
  useEffect(() => {
    let isCurrent = true;
    loadLicence(language).then((loaded) => isCurrent && setText(loaded));
    return () => {
      isCurrent = false;
    };
  }, [language]);
  return text;
}

const styles = StyleSheet.create({
  scroll: { flex: 1 },
  text: { width: '100%', maxWidth: 806, alignSelf: 'center', paddingHorizontal: 24, paddingBottom: 32 },
  textWithoutBar: { paddingTop: 16 },
  footer: { paddingVertical: 16, paddingHorizontal: isTablet ? 0 : 16, borderTopWidth: StyleSheet.hairlineWidth },
});
