import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { themeStyles, useThemeName } from '@/components/theme/useTheme';
import { LIGHT_THEMES } from '@/config/constants';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { settingsActions } from '@/store/actions/app/settings';
import { useActions } from '@/store/useActions';
import { column } from './lists';

/** The page is white in every theme, as the ground on which these colours will stand. */
const { textClr: onWhite } = themeStyles.black;

export function ThemesPage() {
  const { onSetPersistedTheme, onSetThemeColor } = useActions(settingsActions);
  const themeColor = useThemeName();
  const [selected, select] = useState(themeColor);

  function choose() {
    if (selected === themeColor || selected === 'dark') return;
    // The phone may have turned dark meanwhile. The colour then shows when it is light again.
    if (themeColor !== 'dark') onSetThemeColor(selected);
    onSetPersistedTheme(selected);
    close('themesPage');
  }

  // Black has no colour for texts of its own.
  const lettering = selected === 'black' ? themeColor : selected;
  return (
    <Page background="light">
      <NavigationBar defaultLeft leftOnPress={() => close('themesPage')} title={t('theme')} />
      <ScrollView contentContainerStyle={column}>
        <View role="radiogroup" aria-label={t('theme')} style={styles.themes}>
          {LIGHT_THEMES.map((name) => (
            <Touchable
              key={name}
              role="radio"
              aria-checked={name === selected}
              onPress={() => select(name)}
              style={styles.theme}
            >
              <View style={[styles.swatch, { backgroundColor: colors[name] }]}>
                {name === selected && <Icon name="check" bold color={colors.white} />}
              </View>
              <View style={styles.texts}>
                <BaseText text={t(name)} style={[styles.text, onWhite.primary]} />
                <BaseText text={t(`${name}-title`)} style={[styles.text, onWhite.quaternary]} />
              </View>
            </Touchable>
          ))}
        </View>
      </ScrollView>
      <Button
        largeButton
        primary={false}
        text={upperCase(t('theme-choose-color'))}
        accessibilityLabel={t('theme-choose-color')}
        testID="theme-choose-color"
        onPress={choose}
        style={[styles.button, { borderColor: colors[selected] }]}
        textStyles={[styles.buttonText, lettering === 'dark' ? onWhite.theme : themeStyles[lettering].textClr.theme]}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  themes: { paddingTop: 12 },
  theme: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingVertical: 12, paddingHorizontal: 24 },
  swatch: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 24 },
  texts: { flex: 1 },
  text: { fontSize: 16, lineHeight: 22 },
  button: { alignSelf: 'center', marginTop: 8, marginBottom: 24, borderWidth: 2, backgroundColor: colors.white },
  buttonText: { fontWeight: '700' },
});
