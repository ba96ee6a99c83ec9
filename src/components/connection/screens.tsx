// What a screen shows in place of its content while the box cannot serve it. The screen chooses which of the two.
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import {
  CUSTOMER_SUPPORT_LINK,
  DEVICE_MIGRATING_LINK,
  DEVICE_OFFLINE,
  HELP_CENTER_LINK,
  HELP_CENTER_LINK_PVO_STREVON,
  LOCALYTICS_EVENT_TYPE,
  TROUBLESHOOTING_GUIDE_LINK_ULO,
  WIRELESS_MODELS,
} from '@/config/constants';
import { byEdition, IS_PVO, IS_STREVON, IS_ULO, PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME, DEVICE_NAME_CIRROVA } from '@/config/products';
import { fullStop } from '@/i18n/currentLanguage';
import { getRebootDate, getRebootTime, getRebootTimeZone } from '@/i18n/dates';
import { t } from '@/i18n/t';
import { session } from '@/store/actions/app/session';
import { settingsActions } from '@/store/actions/app/settings';
import { localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import { getCurrentScene } from '@/store/scenes';
import {
  getCheckDeviceOnlineOngoingRequests,
  getConnectionTrouble,
  getCurrentDeviceObject,
  getDeviceMigratingProgress,
  getIsDbRecovering,
  getIsDeviceMigrating,
  getIsDeviceRebooted,
  getIsDeviceRebooting,
  getIsDeviceShuttingDown,
  getIsKeptOut,
  getIsNetworkInDoubt,
  getIsOffline,
  getIsPipEnabled,
  getNameAmongSeveral,
  getOnGoingRequests,
  getRebootTimedOut,
  getRebootTimeStamp,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { openURL } from '../links/openURL';
import { Illustration, type IllustrationName } from '../list/Illustration';
import { UloSpinner } from '../page/Spinner';
import { Scroller } from '../rows/Scroller';
import { BaseText } from '../text/BaseText';
import { Link } from '../text/Link';
import { textStyles } from '../text/textStyles';
import { useTheme } from '../theme/useTheme';
import { useOnChange } from '../useOnChange';

/** Which of the two screens is due, if any. */
export function useDeviceStatusHook() {
  // Both flags come from one value, so they are never true together. With any other value both are
  // false.
  const trouble = useSelector(getConnectionTrouble);
  return { showOfflineScreen: trouble === 'offline', isCannotConnectToDevice: trouble === 'unreachable' };
}

const productName = DEFAULT_DEVICE_NAME;

interface TroubleProps {
  readonly picture?: IllustrationName;
  readonly title?: string;
  /**
   * Each text is also its own React key, so no two in one list may be the same.
   */
  readonly texts?: readonly string[];
  /** In a smaller title and the quieter colour, as pvo has most of these pages. */
  readonly isQuiet?: boolean;
  readonly refreshing?: boolean;
  readonly onRefresh?: () => void;
  readonly children?: ReactNode;
}

/**
 * The frame that all these pages share. What is not named here lands in `pull` and goes to
 * Scroller, which is how refreshing and onRefresh get there; a new prop must be named, or Scroller
 * receives it as well. The default of isQuiet fills in only for undefined, so an explicit false
 * holds on pvo too.
 */
function Trouble({ picture, title, texts = [], isQuiet = IS_PVO, children, ...pull }: TroubleProps) {
  const { bgClr, textClr } = useTheme();
  const color = isQuiet ? textClr.secondary : textClr.primary;
  return (
    <Scroller {...pull} contentContainerStyle={[styles.page, bgClr.primary]}>
      {picture && (
        <View style={styles.picture}>
          <Illustration name={picture} size={IS_PVO ? 57 : 144} />
        </View>
      )}
      {title && (
        <BaseText
          role="heading"
          text={title}
          style={[isQuiet ? textStyles.modalHeaderTitle : textStyles.bodyMain, styles.title, color]}
        />
      )}
      {texts.map((text) => (
        <BaseText key={text} text={text} style={[textStyles.subText, styles.text, color]} />
      ))}
      {children}
    </Scroller>
  );
}

function Migrating() {
  const { textClr } = useTheme();
  // Shown only if it is a number from 0 up: 42 gives "42%" and 0 gives "0%", which a plain truth
  // test would hide. Otherwise the spinner stands alone.
  const progress = useSelector(getDeviceMigratingProgress);
  const isPipEnabled = useSelector(getIsPipEnabled);
  const openLearnMoreLink = () => {
    if (isPipEnabled)
      localyticsEventTagWithPayload(LOCALYTICS_EVENT_TYPE.learn_more_device_migrating, { 'Learn More': 'Y' });
    // Outside the `if`, so the link opens whether or not the event is sent.
    openURL(DEVICE_MIGRATING_LINK);
  };

  return (
    <Trouble
      isQuiet={false}
      title={t('device-update.updating')}
      texts={[t('device-update.updating-your-device', { productName }), t('device-update.description')]}
    >
      <Link
        text={t('device-update.learn-more')}
        onPress={openLearnMoreLink}
        style={styles.link}
        textStyles={[textStyles.subText, styles.bold, styles.underlined, textClr.primary]}
      />
      <UloSpinner size={30} style={styles.spinner} />
      {typeof progress === 'number' && progress >= 0 && (
        <BaseText role="status" text={`${progress}%`} style={[textStyles.subMidText, textClr.primary]} />
      )}
    </Trouble>
  );
}

/**
 * The order is the weight: the first that holds wins, so a box that migrates while the phone is
 * offline counts as migrating. The result is a plain string, which useSelector can compare, so
 * Offline is not drawn again for an unchanged reason. Three of these strings become parts of
 * translation keys below and cannot be renamed alone.
 */
function reasonOf(state: RootState) {
  if (getIsDeviceMigrating(state)) return 'migrating';
  if (getIsOffline(state)) return 'offline';
  if (getIsKeptOut(state)) return 'kept-out';
  // Whether the box is back up is asked only while the reboot still counts as under way; otherwise
  // the later reasons get their turn.
  if (getIsDeviceRebooting(state)) return getIsDeviceRebooted(state) ? 'rebooted' : 'rebooting';
  if (getIsDeviceShuttingDown(state)) return 'shutting-down';
  return getIsDbRecovering(state) ? 'recovering' : undefined;
}

const WITHOUT_NETWORK: IllustrationName = IS_PVO ? 'error' : 'offline';

/** The phone has no network, or the box is busy with itself. */
export function Offline() {
  const reason = useSelector(reasonOf);
  // A missing time stamp, or one of 0, gives the present moment.
  const since = useSelector(getRebootTimeStamp) || Date.now();
  // One that repairs its database must keep its power.
  const isOverdue = useSelector(
    (state: RootState) => !!getIsDeviceRebooting(state) && !!getRebootTimedOut(state) && !getIsDbRecovering(state),
  );
  // Kept as a list so that it can be spread: empty, it adds nothing. It does not depend on
  // `reason`, so an offline phone with an overdue reboot shows both texts.
  const overdue = isOverdue ? [t('device-rebooted-text-timeout', { productName })] : [];

  // Nothing is wrong any more, so the page is empty but for its background. Leaving here also
  // keeps undefined out of the keys below.
  if (!reason) return <Trouble />;
  if (reason === 'migrating') return <Migrating />;
  // Needs no `overdue`, which is empty for as long as the database is being recovered.
  if (reason === 'recovering') {
    return <Trouble title={t('db-recovering-header')} texts={[t('db-recovering-body', { productName })]} />;
  }
  if (reason === 'offline' || reason === 'kept-out') {
    const text = t(reason === 'offline' ? 'no-connection-body' : 'no-account-body');
    return <Trouble picture={WITHOUT_NETWORK} title={t('no-connection-header')} texts={[text, ...overdue]} />;
  }
  // Only rebooting, rebooted and shutting-down get this far. On crh, rebooted gives the keys
  // device-rebooted and device-rebooted-text.crh, so each of the three needs a text for each
  // edition.
  const start = { dateStr: getRebootDate(since), timeStr: getRebootTime(since), timeZoneStr: getRebootTimeZone() };
  return (
    <Trouble
      picture={reason === 'shutting-down' ? 'shuttingDown' : 'rebooting'}
      title={t(`device-${reason}`)}
      texts={[t(`device-${reason}-text.${PROJECT_TYPE}`, start), ...overdue]}
    />
  );
}

const SUPPORT_LINK = byEdition({
  ulo: TROUBLESHOOTING_GUIDE_LINK_ULO,
  crh: CUSTOMER_SUPPORT_LINK,
  pvo: IS_STREVON ? HELP_CENTER_LINK_PVO_STREVON : HELP_CENTER_LINK,
});

/** `name` is that of the box, for somebody who would else look after another. */
function adviceOn(name?: string) {
  // The ulo texts take no device name, so the name goes before the title, as in "Cabin: " and then
  // the title.
  if (IS_ULO) {
    const title = t('cannot-connect-to-device-ulo');
    const texts = [t('cannot-connect-to-device-text-ulo'), t('cannot-connect-to-device-text-ulo-2')];
    return { title: name ? `${name}: ${title}` : title, texts };
  }
  // An empty name falls back to the product name as well, so the sentences are never left with a
  // gap.
  const deviceName = name || (IS_PVO && !IS_STREVON ? DEVICE_NAME_CIRROVA : DEFAULT_DEVICE_NAME);
  return {
    title: t('cannot-connect-to-device'),
    texts: [t('cannot-connect-to-device-text', { deviceName }), t('cannot-connect-to-device-text2', { deviceName })],
  };
}

/**
 * The requests are kept by path, here `devices`. As a plain boolean it changes only when asking
 * begins or ends, not with the request object.
 */
const getIsAskingForBoxes = (state: RootState) => !!getOnGoingRequests(state).devices;

/**
 * A function, so that t runs at each drawing and follows a change of language; a constant would
 * keep the language of the moment of loading.
 */
const adviceOnNetwork = () => ({
  picture: WITHOUT_NETWORK,
  title: t('no-connection-header'),
  texts: [t('no-account-body')],
});

/** The cloud has lost touch with the box. Pulling the page down asks again. */
export function CannotConnectToDeviceScreen() {
  const { onDeviceDetectedOffline } = useActions(session);
  const { onRefreshDevicesRequested } = useActions(settingsActions);
  const { textClr } = useTheme();
  const isWireless = WIRELESS_MODELS.includes(useSelector(getCurrentDeviceObject).ENUM_DEVICE_TYPE);
  const isPipEnabled = useSelector(getIsPipEnabled);
  // `void` discards what the action returns, since React takes the result of an effect for its
  // clean-up function.
  useEffect(() => void onDeviceDetectedOffline(false), [onDeviceDetectedOffline]);
  const [isPulled, setIsPulled] = useState(false);
  // The app also asks by itself, and on an iPhone the spinner moves the page. So only a pull shows it.
  useOnChange(useSelector(getIsAskingForBoxes), (isAsking) => isAsking || setIsPulled(false));
  // isPulled is set at once, to bridge the time until the request shows in the store. The
  // useOnChange above clears it when the asking ends, with an answer or an error.
  const askAgain = () => {
    onRefreshDevicesRequested();
    setIsPulled(true);
  };

  const openCustomerSupportLink = () => {
    if (IS_ULO && isPipEnabled) {
      // The scene is read at the press, not at the drawing, so it is the one the user is on.
      const source = { [DEVICE_OFFLINE.source]: getCurrentScene() };
      localyticsEventTagWithPayload(LOCALYTICS_EVENT_TYPE.notification_device_offline, source);
    }
    openURL(SUPPORT_LINK);
  };
  const picture = isWireless ? 'noSignal' : 'unreachable';
  const name = useSelector(getNameAmongSeveral);
  // adviceOnNetwork brings a picture of its own, and `advice` is spread after `picture`, so it
  // replaces the one chosen above. adviceOn has none and leaves that in place.
  const advice = useSelector(getIsNetworkInDoubt) ? adviceOnNetwork() : adviceOn(name);

  // In `refreshing`, useSelector must stay to the left of `||`. Behind isPulled it would be
  // skipped during a pull, and React needs the same hooks at each drawing.
  return (
    <Trouble
      picture={IS_PVO ? 'error' : picture}
      {...advice}
      refreshing={useSelector(getCheckDeviceOnlineOngoingRequests) || isPulled}
      onRefresh={askAgain}
    >
      {IS_PVO ? (
        <Link
          text={t('ftue.contact-customer-support')}
          onPress={openCustomerSupportLink}
          style={styles.link}
          textStyles={[textStyles.subText, textClr.default]}
        />
      ) : (
        <BaseText style={[textStyles.subText, styles.text, textClr.primary]}>
          {t(IS_ULO ? 'cannot-connect-to-device-text-ulo-3' : 'cannot-connect-to-device-text3')}
          <BaseText
            text={t(IS_ULO ? 'cannot-connect-to-device-text-ulo-4' : 'contact-support')}
            onPress={openCustomerSupportLink}
            style={[styles.bold, styles.underlined, textClr.theme]}
          />
          {fullStop()}
        </BaseText>
      )}
    </Trouble>
  );
}

/**
 * The title takes back 16 of the page's padding of 32 on each side: on a screen 360 wide it has
 * 328 and the texts 296. With less padding than 16 it would run over the edge.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 32 },
  picture: { marginBottom: 16 },
  // “Verbindungsprobleme” is one word, and a phone with large letters is narrow.
  title: { marginHorizontal: -16 },
  text: { maxWidth: 420 },
  link: { justifyContent: 'center', minHeight: 44, paddingHorizontal: 16, borderRadius: 22 },
  bold: { fontWeight: '700' },
  underlined: { textDecorationLine: 'underline' },
  spinner: { flexGrow: 0, marginTop: 8 },
});
