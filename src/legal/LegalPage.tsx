import { type ComponentProps, useCallback } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '@/components/button/Button';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { useTheme } from '@/components/theme/useTheme';
import { isTablet } from '@/config/phone';
import type { SceneKey } from '@/config/sceneKeys';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { getLanguage } from '@/store/selectors';
import { Paragraph, type Setting } from './Paragraph';
import { useLoaded } from './useLoaded';
import { type LegalDocument, loadLegalText } from './wording';

interface LegalPageProps extends Setting {
  readonly document: LegalDocument;
  /** The one that shows the page, which the back button closes. */
  readonly scene: SceneKey;
  /** Without a title the page has no bar, and so no way back. */
  readonly title?: string;
  /** Without it the text is only for reading. */
  readonly agreeButton?: Pick<ComponentProps<typeof Button>, 'onPress' | 'accessibilityLabel' | 'style' | 'textStyles'>;
}

/** A legal text in the language of the app. Nobody agrees to an empty page: the button comes with the text. */
export function LegalPage({ document, scene, title, agreeButton, ...setting }: LegalPageProps) {
  const { borderClr } = useTheme();
  const language = useSelector(getLanguage);
  const text = useLoaded(useCallback(() => loadLegalText(document, language), [document, language]));

  return (
    <Page>
      {!!title && <NavigationBar defaultLeft leftOnPress={() => close(scene)} title={title} />}
      <ScrollView style={styles.scroll} contentContainerStyle={[styles.text, !title && styles.textWithoutBar]}>
        {Object.entries(text ?? {}).map(([key, paragraph], position) => (
          <Paragraph key={key} paragraph={paragraph} position={position} {...setting} />
        ))}
      </ScrollView>
      {text && agreeButton && (
        <View style={[styles.footer, borderClr.quaternary]}>
          <Button
            largeButton
            text={upperCase(t('EULA.eula-agree-button'))}
            testID="link-to-sign-in-page"
            {...agreeButton}
          />
        </View>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({
  scroll: { flex: 1 },
  text: { width: '100%', maxWidth: 806, alignSelf: 'center', paddingHorizontal: 24, paddingBottom: 32 },
  textWithoutBar: { paddingTop: 16 },
  footer: { paddingVertical: 16, paddingHorizontal: isTablet ? 0 : 16, borderTopWidth: StyleSheet.hairlineWidth },
});
