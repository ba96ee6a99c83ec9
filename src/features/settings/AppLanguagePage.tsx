/*
 * Offers the languages of the app, and the one of the phone, and asks for confirmation before it
 * changes anything. A press on a row only notes the choice in local state, which brings up the
 * dialog. Confirming passes a language to the store, or runs the longer path that goes back to the
 * phone's own; cancelling forgets the choice.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { BaseText } from '@/components/text/BaseText';
import { useTheme } from '@/components/theme/useTheme';
import { LANGUAGES, PREFERRED_LANGUAGE_MAPPER, TABLET_MAX_WIDTH, VALID_APP_LOCALES } from '@/config/constants';
import { detectSystemLanguage } from '@/i18n/detectSystemLanguage';
import { getLang } from '@/i18n/languages';
import { t } from '@/i18n/t';
import { Layer } from '@/navigation/containers/Layer';
import { close } from '@/navigation/nav';
import { clearLanguageState } from '@/storage/appLanguage';
import { eol, remoteMessage } from '@/store/actions/app/configuration';
import { settingsActions } from '@/store/actions/app/settings';
import { ui } from '@/store/actions/app/ui';
import { getLanguage } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { LanguageRow } from './LanguageRow';

/** Stands for the language of the phone among the codes of the languages. */
const SYSTEM = 'system';

/** Chooses the language of the app. */
export function AppLanguagePage() {
  const { onSetAppLang } = useActions(settingsActions);
  const { onLanguageSet } = useActions(ui);
  const { onFetchEolConfig } = useActions(eol);
  const { onFetchRemoteMessageConfig } = useActions(remoteMessage);
  const { borderClr, textClr } = useTheme();
  const language = useSelector(getLanguage);
  // Null means that no dialog is open; otherwise it holds SYSTEM or the code of a language. It
  // also decides which of the two layers is in front.
  const [chosen, choose] = useState<string | null>(null);
  // This is the language of the phone even while the app shows another one. For a phone set to
  // en_GB it is 'en'.
  const systemLanguage = getLang(detectSystemLanguage());

  // Sets the language first, then removes the stored choice, and fetches the two configurations
  // after that has finished. A language without an entry in the mapper uses its own code as the
  // locale.
  const followSystem = async () => {
    onLanguageSet(systemLanguage, PREFERRED_LANGUAGE_MAPPER[systemLanguage]?.locale ?? systemLanguage);
    await clearLanguageState();
    // What the maker has to say is kept in one language only.
    onFetchEolConfig();
    onFetchRemoteMessageConfig();
  };
  // Closing the dialog first does no harm to the tests below: choose changes the state for the
  // next render, while chosen here keeps the value of this one. SYSTEM has to be singled out, as
  // it is no language code that onSetAppLang could take.
  const confirm = () => {
    choose(null);
    if (chosen === SYSTEM) void followSystem();
    else if (chosen) onSetAppLang(chosen);
  };

  // The list stays mounted behind the dialog and just gives up the front, so it is still there as
  // it was after a cancel. The row of the phone's language has "default" as its description
  // instead of its own name, whichever language is on show.
  return (
    <>
      <Layer isFront={!chosen} isVisible>
        <Page>
          <NavigationBar
            defaultLeft
            leftOnPress={() => close('appLanguagePage')}
            title={t('language-switcher.language')}
          />
          <ScrollView contentContainerStyle={styles.rows}>
            <Touchable
              accessibilityLabel={t('language-switcher.default-settings')}
              onPress={() => choose(SYSTEM)}
              style={[styles.system, borderClr.quaternary]}
            >
              <BaseText text={t('language-switcher.default-settings')} style={[styles.systemText, textClr.primary]} />
            </Touchable>
            {VALID_APP_LOCALES.map((code) => (
              <LanguageRow
                key={code}
                name={LANGUAGES[code].translation}
                description={t(`language-switcher.${code === systemLanguage ? 'default' : code}`)}
                isCurrent={code === language}
                onPress={() => choose(code)}
              />
            ))}
          </ScrollView>
        </Page>
      </Layer>
      {chosen && (
        <Layer isFront isVisible>
          <ModalDialog
            promptModal
            title={t(chosen === SYSTEM ? 'language-switcher.default-settings' : 'language-switcher.update-modal-title')}
            infoDescription={t(
              chosen === SYSTEM
                ? 'language-switcher.default-settings-modal-description'
                : 'language-switcher.update-modal-description',
            )}
            confirmText={t('confirm')}
            cancelText={t('cancel')}
            confirmAction={confirm}
            cancelAction={() => choose(null)}
          />
        </Layer>
      )}
    </>
  );
}

/**
 * The maximum width, with the centring, keeps the rows in a column on a wide screen.
 */
const styles = StyleSheet.create({
  rows: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignSelf: 'center' },
  system: { padding: 16, borderBottomWidth: StyleSheet.hairlineWidth },
  systemText: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
});
