/*
 * Lists the version, the logs, the cache and the legal texts as rows that start a store action or
 * open another page. Rows that lead out of the page or send logs share one guard against quick
 * repeated presses. Clearing the cache and the row for device logs go without it, and the latter
 * shows only if both of its flags are on.
 */
import { useRef } from 'react';
import { openURL } from '@/components/links/openURL';
import { getPrivacyPolicyLink } from '@/components/links/privacyLinks';
import { showAlert } from '@/components/prompts/showAlert';
import { DeviceListItem } from '@/components/settings/DeviceListItem';
import { SettingPageItem } from '@/components/settings/SettingPageItem';
import { useTheme, useThemeName } from '@/components/theme/useTheme';
import { IS_ULO, SETTINGS_ULO_SEND_LOGS_ENABLED } from '@/config/flags';
import { getCurrentLanguage } from '@/i18n/currentLanguage';
import { getLang } from '@/i18n/languages';
import { t } from '@/i18n/t';
import { close, navToScene, navToSceneCb } from '@/navigation/nav';
import { settingsActions } from '@/store/actions/app/settings';
import { appBuild, appVersion } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { Group, ListPage } from './lists';

/** A mail or a browser takes a while to open, during which the page still takes presses. */
const TAP_GUARD = 1000;

/** The version of the app, its logs and caches, and the legal texts. */
export function AboutPage() {
  const { onClearCache, onSendLogsPressed } = useActions(settingsActions);
  const { textClr } = useTheme();
  const themeColor = useThemeName();
  // Minus infinity lets the first press through whenever it comes. With 0, a press in the first
  // second of the clock would be dropped.
  const lastTap = useRef(Number.NEGATIVE_INFINITY);

  // The guard is shared by the rows, so a press on one also holds back the others. After a press
  // at 5000 ms, one at 5600 is dropped and one at 6000 goes through. A dropped press does not
  // start the second anew.
  const guarded = (act: () => unknown) => () => {
    if (performance.now() - lastTap.current < TAP_GUARD) return;
    lastTap.current = performance.now();
    act();
  };
  // The message follows the dispatch directly, without waiting for a result. It has one button, as
  // there is nothing left to decide.
  const clearCache = () => {
    onClearCache();
    showAlert({
      title: t('cache-cleared-title'),
      message: t('cache-cleared-body'),
      approveLabel: t('cache-cleared-approveLabel'),
      noCancelButton: true,
      cancelable: true,
    });
  };

  return (
    <ListPage title={t('about')} onBack={() => close('about')}>
      <Group>
        <DeviceListItem
          leftText={t('app-version')}
          rightTextEnd={`${appVersion} (${appBuild})`}
          rightStyle={textClr.quaternary}
        />
        <DeviceListItem leftText={t('send-logs')} onPress={guarded(onSendLogsPressed)} />
        {SETTINGS_ULO_SEND_LOGS_ENABLED && IS_ULO && (
          <SettingPageItem
            actionItem
            heading={t('send-device-logs.send')}
            testID="send-device-logs"
            onPress={navToSceneCb.uploadDeviceLogs}
          />
        )}
        <SettingPageItem heading={t('clean-cache')} textStyle={textClr.theme} onPress={clearCache} />
      </Group>
      <Group>
        <DeviceListItem
          leftText={t('privacy-statement')}
          onPress={guarded(() => openURL(getPrivacyPolicyLink(getLang(getCurrentLanguage()))))}
        />
        <DeviceListItem leftText={t('license-agreement')} onPress={guarded(navToSceneCb.endUserLicenseAgreement)} />
        <DeviceListItem
          leftText={t('open-source-licenses')}
          onPress={guarded(() => navToScene('openSourceLicenses', { themeColor }))}
        />
      </Group>
    </ListPage>
  );
}
