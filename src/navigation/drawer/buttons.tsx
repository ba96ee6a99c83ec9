// The three ways in which files come to the box: from the phone, from a service in the cloud, from a USB drive.
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { Icon, type IconName } from '@/components/icons/Icon';
import { Breadcrumb, noteOfNews } from '@/components/kit/marks';
import { pickPhotosToUpload } from '@/components/prompts/menus';
import { Label } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme, useThemeName } from '@/components/theme/useTheme';
import { IS_IMPORT_DISABLED, PROJECT_TYPE } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { getUserDevices } from '@/net/endpoints/content/usb';
import { store } from '@/store/access';
import { request } from '@/store/actions/app/requests';
import { settingsActions } from '@/store/actions/app/settings';
import { appsActions } from '@/store/actions/box/deviceApps';
import { usb } from '@/store/actions/box/usb';
import {
  getCurrentAppState,
  getCurrentDeviceID,
  getDeviceCloudConnectedStatus,
  getUsbDevice,
  getUsbID,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { USB } from '@/store/types/box/usb';
import { navToScene } from '../nav';
import { useIsDrawerOpen } from '../screens';
import { getHasConnectNews, getIsDeviceBusy, hasBreadcrumb } from './selectors';
import { askBox } from './steps';

/**
 * Milliseconds from one look for a drive to the next.
 */
const USB_POLL = 2000;
/** Added to a colour, it leaves a sixth of it. */
const FAINT = '2a';

/**
 * The first two buttons share the state read here. The one for USB reads its own, so that its
 * repeated looks draw only that button again.
 */
export function DrawerButtons() {
  const isBusy = useSelector(getIsDeviceBusy);
  const deviceId = useSelector(getCurrentDeviceID);
  const hasNews = useSelector(getHasConnectNews);
  const hasAppNews = useSelector((state: RootState) => hasBreadcrumb(state, 'apps'));

  // The catalogue is asked for before the scene opens, so the request is already on its way. The
  // breadcrumb is removed only if there is one, which spares the action on other visits.
  const openAppCatalog = () => {
    store.dispatch(appsActions.onGetAppCatalog());
    if (hasAppNews) store.dispatch(settingsActions.onRemoveBreadcrumbs('apps', deviceId));
    navToScene('apps');
  };
  // The key gives each box its own USB button. Without it, a drive found on one box would still be
  // shown as attached just after switching to another.
  return (
    <View style={styles.row}>
      <DrawerButton
        icon="add-to-album"
        label={t(`${IS_IMPORT_DISABLED ? 'upload-photo' : 'import-photo'}.${PROJECT_TYPE}`)}
        disabled={isBusy}
        onPress={leading(pickPhotosToUpload)}
      />
      <DrawerButton
        icon="connect"
        label={t('connect-service')}
        hasNews={hasNews}
        disabled={isBusy}
        onPress={leading(openAppCatalog)}
      />
      <DrawerUSBButton key={deviceId} />
    </View>
  );
}

function DrawerUSBButton() {
  // A box without a connection is treated like a busy one: it is not asked for drives, and the
  // button is disabled.
  const isBlocked = useSelector((state: RootState) => getIsDeviceBusy(state) || !getDeviceCloudConnectedStatus(state));
  const isUsbDeviceReady = !!useSelector(getUsbDevice);
  const isActive = useSelector(getCurrentAppState) === 'active';
  // The hook has to stand first. After the && it would be skipped whenever the app is not active,
  // and React needs the same hooks in each render.
  const isSeen = useIsDrawerOpen() && isActive;
  // The condition is needed twice. Inside the call it stops the asking; outside it hides the last
  // answer, which the hook keeps when it stops watching.
  const isAttached = useIsDriveAttached(isSeen && !isBlocked) && !isBlocked;

  // A button that is enabled may still have no drive attached, and a press then does nothing.
  // Otherwise the store is told first and the scene follows.
  const navigateToCopyUSB = () => {
    if (!isAttached) return;
    store.dispatch(usb.onOpened());
    navToScene('USB');
  };
  return (
    <DrawerButton
      icon="usb"
      label={t('usb-general.import')}
      hasNews={isAttached}
      note={isAttached ? t('usb-general.plugged-in') : ''}
      disabled={isBlocked || !isUsbDeviceReady}
      onPress={navigateToCopyUSB}
    />
  );
}

/** The box does not tell when a drive is plugged in, so it is asked for as long as somebody is looking. */
function useIsDriveAttached(isWatching: boolean) {
  const [isAttached, setIsAttached] = useState(false);
  useEffect(() => {
    if (!isWatching) return undefined;
    // Belongs to one run of the effect. An answer that arrives after the menu was closed or the
    // button removed finds it true and is dropped, since clearing the timer does not stop a
    // request under way.
    let isOver = false;
    const look = async () => {
      // A failed request ends as undefined, as does a call that askBox does not make. Both count
      // as no drive attached, but leave the store as it is, because the dispatch below needs
      // volumes.
      const volumes = await askBox(getUserDevices)?.catch(() => undefined);
      if (isOver) return;
      // The first volume with this storage type is taken; further drives are not looked at.
      const drive = volumes?.files.find(({ storageType }) => storageType === 'usb');
      // Set after each answer. An unchanged value causes no new drawing, so the repeated looks
      // cost little on screen.
      setIsAttached(!!drive);
      // The drive that was known when the menu opened may have been pulled out or changed since.
      if (volumes && drive?.id !== getUsbID(store.getState()))
        store.dispatch(request.onSuccess(volumes, { activity: USB.OPENED, path: 'init' }));
    };
    // The timer fires for the first time only after 2000 ms, so the first look is made by hand.
    look();
    const timer = setInterval(look, USB_POLL);
    // Runs when watching stops as well as on unmount, so a closed menu or an app in the background
    // sends no more requests.
    return () => {
      isOver = true;
      clearInterval(timer);
    };
  }, [isWatching]);
  // Keeps the last answer while nobody is watching. On return it stands until the first new look
  // is answered.
  return isAttached;
}

interface DrawerButtonProps {
  readonly icon: IconName;
  readonly label: string;
  readonly hasNews?: boolean;
  /** What a screen reader says in place of the dot, if that marks something else than news. */
  readonly note?: string;
  readonly disabled: boolean;
  /**
   * What a handler returns is of no interest, so wrapped and plain functions both fit.
   */
  readonly onPress: () => unknown;
}

/**
 * The default for note reads hasNews, which works because it comes earlier in the list. A caller
 * that passes a note, as the USB button does, overrides the words for news although the dot is the
 * same.
 */
function DrawerButton({ icon, label, hasNews, note = noteOfNews(hasNews), disabled, onPress }: DrawerButtonProps) {
  const { textClr, tintClr } = useTheme();
  const { tintColor } = tintClr.theme;
  // A theme without a hue would make every button look disabled, so the edition lends its own.
  const ground = ['black', 'dark'].includes(useThemeName()) ? colors.default : tintColor;
  // FAINT is joined to the colour as text and becomes its alpha: 2a is 42 of 255, about 0.16. This
  // holds for colours written as # and six digits, so ground has to have that form.
  return (
    <Touchable
      accessibilityLabel={label}
      spokenNote={note}
      disabled={disabled}
      activeOpacity={0.3}
      onPress={() => onPress()}
      style={[styles.button, disabled && styleAtoms.op5]}
    >
      <View style={[styles.picture, { backgroundColor: ground + FAINT }]}>
        <Icon name={icon} size={26} color={tintColor} />
        {hasNews && <Breadcrumb position={styles.dot} />}
      </View>
      <Label text={upperCase(label)} style={[styles.label, textClr.primary]} />
    </Touchable>
  );
}

/**
 * The dot reaches 6 beyond the corner of the picture, so it covers little of the icon. The buttons
 * share the width equally, and their labels are set smaller on phones.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingHorizontal: 8, paddingBottom: 8 },
  button: { flex: 1, alignItems: 'center', gap: 8, paddingVertical: 8, borderRadius: 12 },
  picture: { width: 60, height: 60, alignItems: 'center', justifyContent: 'center', borderRadius: 20 },
  dot: { top: -6, right: -6 },
  label: { fontSize: isTablet ? 13 : 11, lineHeight: 16, fontWeight: '600', textAlign: 'center' },
});
