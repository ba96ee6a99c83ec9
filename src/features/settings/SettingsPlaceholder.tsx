import { leading } from '@/components/button/leading';
import { SettingPageItem } from '@/components/settings/SettingPageItem';
import { t } from '@/i18n/t';
import { navToSceneCb } from '@/navigation/nav';
import { PlaceholderScreen } from '@/navigation/PlaceholderScreen';

const openLanguages = leading(navToSceneCb.appLanguagePage);

/** The settings are still to come, but for the choice of a language. */
export const SettingsPlaceholder = () => (
  <PlaceholderScreen>
    <SettingPageItem actionItem heading={t('language-switcher.language')} onPress={openLanguages} />
  </PlaceholderScreen>
);
