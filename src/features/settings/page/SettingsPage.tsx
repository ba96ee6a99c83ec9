import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading, ownTap } from '@/components/button/leading';
import { Connecting } from '@/components/connection/Connecting';
import { Offline } from '@/components/connection/screens';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { NavigationBar } from '@/components/page/NavigationBar';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { Scroller } from '@/components/rows/Scroller';
import { SwitchToggleWithLabel } from '@/components/settings/choices';
import { DeviceListItem } from '@/components/settings/DeviceListItem';
import { SettingPageItem } from '@/components/settings/SettingPageItem';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { SWITCH_DEVICE, USER_PIC_PLACEHOLDER } from '@/config/constants';
import { IS_DEVICE_SWITCHING_ON, IS_PVO, PROJECT_TYPE } from '@/config/flags';
import { isIPadPro, isIPhoneX } from '@/config/phone';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { close, navToSceneCb } from '@/navigation/nav';
import { biometrics } from '@/platform/biometrics';
import type { BiometryType } from '@/platform/biometrics/types';
import { settingsActions } from '@/store/actions/app/settings';
import { ui } from '@/store/actions/app/ui';
import {
  getCurrentAppState,
  getCurrentDeviceObject,
  getDeviceOwnerAccess,
  getDeviceSwitchedStatus,
  getIsOffline,
  getIsSpinnerVisible,
  getUser,
} from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { InviteUsers } from '../InviteUsers';
import { column, Group } from '../lists';
import { AddDevice, CurrentDevice, OtherDevicesList } from './devices';
import { aboutEntry, appEntries, type Entry, LINK_ENTRIES } from './entries';
import { getAppSettings, getDisplayName } from './selectors';

const goBack = leading(() => close('settings'));

export function SettingsPage() {
  const { onCheckFingerPrint } = useActions(settingsActions);
  const { bgClr } = useTheme();
  const phase = useSelector(getDeviceSwitchedStatus);
  const isOffline = useSelector(getIsOffline);
  const isAway = (useSelector(getCurrentAppState) ?? 'active') !== 'active';
  const [isInviting, setIsInviting] = useState(false);

  // A finger may have been added or removed in the phone's settings.
  useEffect(() => {
    if (!isAway) onCheckFingerPrint();
  }, [isAway, onCheckFingerPrint]);

  if (phase === SWITCH_DEVICE.SPINNER) return <Connecting />;
  return (
    <Page edges={OPEN_BOTTOM}>
      <NavigationBar defaultLeft closeButton noBorder={IS_PVO} leftOnPress={goBack} title={t('settings-page-title')} />
      {isOffline ? (
        <Offline />
      ) : (
        <View style={[styleAtoms.flx1, bgClr.tertiary]}>
          <SettingsList onInvite={() => setIsInviting(true)} />
        </View>
      )}
      {isInviting && <InviteUsers hideModal={() => setIsInviting(false)} />}
      {phase === SWITCH_DEVICE.DIALOG && <SwitchedDialog />}
    </Page>
  );
}

function SettingsList({ onInvite }: { readonly onInvite: () => void }) {
  const { onRefreshRequested } = useActions(settingsActions);
  const { textClr } = useTheme();
  const settings = useSelector(getAppSettings);
  const userName = useSelector(getDisplayName);
  const isOwner = useSelector(getDeviceOwnerAccess);
  const isRefreshing = useSelector(getIsSpinnerVisible);
  const biometryType = useBiometryType(!!settings.isTouchIdAvailable);

  if (!userName) {
    return (
      <View style={column}>
        <Entries entries={[aboutEntry(settings)]} />
      </View>
    );
  }
  return (
    <Scroller
      testID="settings-list"
      refreshing={!!isRefreshing}
      onRefresh={() => onRefreshRequested(true)}
      contentContainerStyle={column}
    >
      {!IS_PVO && (
        <>
          <AccountRow userName={userName} />
          <CurrentDevice>
            {isOwner && (
              <SettingPageItem
                heading={t(`invite-user.${PROJECT_TYPE}`)}
                textStyle={textClr.theme}
                onPress={onInvite}
              />
            )}
          </CurrentDevice>
          {IS_DEVICE_SWITCHING_ON && <OtherDevicesList />}
          {IS_DEVICE_SWITCHING_ON && <AddDevice />}
        </>
      )}
      <Entries title={IS_PVO ? '' : t('app-settings')} entries={appEntries(settings, biometryType)} />
      <Entries entries={[aboutEntry(settings), ...LINK_ENTRIES]} />
    </Scroller>
  );
}

/** Only iOS has a name for each kind of sensor. Until it has answered, the kind of phone tells. */
function useBiometryType(isAvailable: boolean) {
  const [type, setType] = useState<BiometryType>(isIPhoneX || isIPadPro ? 'FaceID' : 'TouchID');
  useEffect(() => {
    if (isIOS && isAvailable) biometrics.getType().then(setType, () => {});
  }, [isAvailable]);
  return type;
}

function AccountRow({ userName }: { readonly userName: string }) {
  const { email, picture, user_metadata } = useSelector(getUser);
  const uri = user_metadata?.profile_picture_data || picture;
  return (
    <SettingPageItem
      actionItem
      icon={uri ? { uri } : USER_PIC_PLACEHOLDER}
      heading={userName}
      description={email}
      accessibilityLabel={t('open-account-settings-a11y')}
      textStyle={styles.userName}
      onPress={navToSceneCb.account}
    />
  );
}

function Entries({ title, entries }: { readonly title?: string; readonly entries: readonly Entry[] }) {
  const { borderClr } = useTheme();
  const draw = ({ text, onPress, isOn, disabled, row }: Entry) =>
    isOn === undefined ? (
      <DeviceListItem key={text} leftText={t(text)} disabled={disabled} onPress={ownTap(onPress)} {...row} />
    ) : (
      <View key={text} style={[styleAtoms.borderBHL, borderClr.quaternary]}>
        <SwitchToggleWithLabel labelText={t(text)} switchValue={isOn} isDisabled={disabled} onChange={onPress} />
      </View>
    );
  return <Group title={title}>{entries.filter(({ when = true }) => when).map(draw)}</Group>;
}

function SwitchedDialog() {
  const { onDeviceSwitched } = useActions(ui);
  const name = useSelector(getCurrentDeviceObject).name || DEFAULT_DEVICE_NAME;
  return (
    <ModalDialog
      infoModal
      title={t('successfully-connected')}
      infoDescription={t('successfully-connected-label', { name })}
      cancelText={t('successfully-connected-okay')}
      cancelAction={() => onDeviceSwitched(SWITCH_DEVICE.DONE)}
    />
  );
}

const styles = StyleSheet.create({
  userName: { fontSize: 16, fontWeight: '600' },
});
