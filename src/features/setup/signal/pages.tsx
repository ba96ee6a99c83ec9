// The two pages that tell about the current box's Wi-Fi.
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { ownTap } from '@/components/button/leading';
import { openURL } from '@/components/links/openURL';
import { DeviceListItem } from '@/components/settings/DeviceListItem';
import { SettingPageItem } from '@/components/settings/SettingPageItem';
import { SmallLabel } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { ADVANCED_TROUBLESHOOTING_LINK } from '@/config/constants';
import { ZEPH_WIFI_SETTINGS_ENABLED, ZEPH_WIFI_TROUBLESHOOTING_ENABLED } from '@/config/flags';
import type { SceneKey } from '@/config/sceneKeys';
import { Group, ListPage } from '@/features/settings/lists';
import { askToSwitchNetworks } from '@/features/settings/page/devices';
import { t } from '@/i18n/t';
import { close, navToSceneCb } from '@/navigation/nav';
import { settingsActions } from '@/store/actions/app/settings';
import { getCurrentDeviceObject, getDeviceOwnerAccess, getIsUpdatingDeviceInfoBool } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { WhileOnline } from '../steps/WhileOnline';
import { bandOf, describeLevel, shownLevel, wifiLevelLabel } from './level';

interface WifiPageProps {
  readonly scene: SceneKey;
  readonly title: string;
  readonly children: ReactNode;
}

function WifiPage({ scene, title, children }: WifiPageProps) {
  const { onUpdateDeviceDetailedSettings } = useActions(settingsActions);
  const isUpdating = useSelector(getIsUpdatingDeviceInfoBool);
  const leave = () => close(scene);
  return (
    <WhileOnline onLeave={leave}>
      <ListPage title={title} onBack={leave} refreshing={isUpdating} onRefresh={onUpdateDeviceDetailedSettings}>
        {children}
      </ListPage>
    </WhileOnline>
  );
}

function Fact({ name, value, isBad }: { readonly name: string; readonly value?: string; readonly isBad?: boolean }) {
  const { textClr } = useTheme();
  return <DeviceListItem leftText={name} rightText={value} rightStyle={isBad ? textClr.error : textClr.quaternary} />;
}

export function ZephWifiInfo() {
  const { textClr } = useTheme();
  const { wifi } = useSelector(getCurrentDeviceObject);
  const isOwner = useSelector(getDeviceOwnerAccess);
  const level = shownLevel(wifi);
  const network = ZEPH_WIFI_SETTINGS_ENABLED && {
    textWithImage: true,
    textWithImageText: wifi?.ssid,
    wifiLevel: level,
    rightStyle: textClr.quaternary,
    onPress: ownTap(() => askToSwitchNetworks()),
  };

  return (
    <WifiPage scene="zephWifiInfo" title={t('zeph.wifi')}>
      <Group>
        <DeviceListItem leftText={t('zeph.wifi')} {...network} />
        <Fact name={t('zeph.wifi-signal-strength')} value={wifiLevelLabel(level)} isBad={level < 0.5} />
      </Group>
      <SmallLabel text={t('zeph.wifi-signal-strength-describe')} style={[styles.note, textClr.quaternary]} />
      <Group>
        {ZEPH_WIFI_TROUBLESHOOTING_ENABLED && isOwner && (
          <SettingPageItem
            heading={t('troubleshooting')}
            textStyle={textClr.theme}
            onPress={navToSceneCb.zephWifiTroubleshooting}
          />
        )}
        <SettingPageItem
          actionItem
          heading={t('zeph.wifi-advanced-information')}
          onPress={navToSceneCb.zephWifiAdvancedInfo}
        />
      </Group>
    </WifiPage>
  );
}

export function ZephNetworkAdvancedSettings() {
  const { onUpdateDeviceDetailedSettings } = useActions(settingsActions);
  const { textClr } = useTheme();
  const { wifi } = useSelector(getCurrentDeviceObject);

  return (
    <WifiPage scene="zephWifiAdvancedInfo" title={t('zeph.advanced')}>
      <Group>
        <Fact name={t('zeph.wifi-ssid')} value={wifi?.ssid} />
        <Fact name={t('zeph.wifi-frequency')} value={bandOf(wifi)} />
        <Fact name={t('zeph.wifi-signal-strength')} value={describeLevel(wifi)} isBad={shownLevel(wifi) < 0.4} />
        <Fact name={t('zeph.wifi-rssi')} value={typeof wifi?.rssi === 'number' ? `${wifi.rssi} dBm` : ''} />
      </Group>
      <Group>
        <SettingPageItem
          heading={t('zeph.wifi-refresh')}
          textStyle={textClr.theme}
          onPress={() => onUpdateDeviceDetailedSettings()}
        />
        {ZEPH_WIFI_TROUBLESHOOTING_ENABLED && (
          <SettingPageItem
            webLink
            heading={t('zeph.wifi-troubleshooting-advanced')}
            onPress={() => openURL(ADVANCED_TROUBLESHOOTING_LINK)}
          />
        )}
      </Group>
    </WifiPage>
  );
}

const styles = StyleSheet.create({
  note: { paddingTop: space[1], paddingHorizontal: space[2], fontSize: 13, lineHeight: 18 },
});
