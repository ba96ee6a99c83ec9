/*
 * Lists the boxes that the store's selector gives, folded to the first few until the person asks
 * for more. A row reports two kinds of press, one on its body and one on its settings button, and
 * hands its own record to the handler. For a box that is not the current one both end in
 * switchDevice, unless a manual upload is going on, in which case a prompt comes first. The
 * current box cannot be chosen again, and its settings button opens a scene without switching.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Breadcrumb, noteOfNews } from '@/components/kit/marks';
import { configureNextLayoutAnimation } from '@/components/motion/layoutAnimation';
import { showCannotConnectAlert, showSwitchDevicePrompt } from '@/components/prompts/deviceAlerts';
import { Label, SmallLabel } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { DEFAULT_DEVICE_ICON, PVO_DEVICE_ICONS_SOURCES } from '@/config/constants';
import { t } from '@/i18n/t';
import { session } from '@/store/actions/app/session';
import { settingsActions } from '@/store/actions/app/settings';
import { isApproved, isUsable } from '@/store/deviceAccess';
import type { DeviceRecord } from '@/store/state/box/devices';
import { useActions } from '@/store/useActions';
import { drawerClose, navToScene } from '../nav';
import { getDeviceSwitcherState, SHOWN_DEVICES } from './selectors';

const UNFOLD = 100;

/**
 * It needs nothing from the component and so is made once, outside it. For a box that is not
 * usable the condition ends in false and no scene is opened.
 */
const openOwnSettings = leading(
  (device: DeviceRecord) => isUsable(device) && navToScene('device', { fromDrawerMenu: true }),
);

/** The person's boxes. A press on another one switches to it. */
export function DeviceSwitcher() {
  const { switchDevice } = useActions(settingsActions);
  const { onUpdateDevicesStatus } = useActions(session);
  const { borderClr, textClr, tintClr } = useTheme();
  const { currentId, devices, breadcrumbsIds, isManualUploadGoingOn } = useSelector(getDeviceSwitcherState);
  // Belongs to this mount alone: a switcher that is mounted anew starts folded.
  const [isListExpanded, setIsListExpanded] = useState(false);

  // The order of the checks decides what the person is told. A box that is both unreachable and
  // not approved gives the alert; one that is reachable but not approved does nothing when
  // pressed; only then does a running upload matter. A switch without a question needs all three
  // to be passed.
  const choose = (device: DeviceRecord) => {
    const { deviceId, cloudConnected } = device;
    // It may be back since the menu was opened.
    if (!cloudConnected) onUpdateDevicesStatus();
    // Goes by the record the row was drawn with. The status asked for just above cannot change it
    // during this press, so a box that has come back is switched to by a later press, once the
    // list has been drawn with the new record.
    if (!cloudConnected) showCannotConnectAlert();
    else if (!isApproved(device)) return;
    else if (isManualUploadGoingOn) showSwitchDevicePrompt(deviceId);
    else switchDevice({ deviceId });
  };
  // Does not look at the connection itself: it relies on DeviceRow, which disables the settings
  // button of a box that is not usable. The second argument, true, is what sets these calls apart
  // from those in choose.
  const openOtherSettings = leading(({ deviceId }: DeviceRecord) => {
    // Returns before drawerClose, so with an upload going on nothing is closed or switched here;
    // the prompt takes over.
    if (isManualUploadGoingOn) return showSwitchDevicePrompt(deviceId, true);
    drawerClose();
    switchDevice({ deviceId }, true);
  });
  const onExpand = () => {
    // Has to come before the state changes, because it applies to the next layout, which is the
    // one that the new state brings about.
    configureNextLayoutAnimation(UNFOLD, 'opacity');
    setIsListExpanded(!isListExpanded);
  };

  // The folded list is the start of the selector's order, so that order decides which boxes are
  // seen at first. With exactly SHOWN_DEVICES boxes or fewer nothing is cut off, and the toggle is
  // left out.
  return (
    <View style={[styles.switcher, borderClr.quaternary]}>
      {(isListExpanded ? devices : devices.slice(0, SHOWN_DEVICES)).map((device) => {
        // Compared once for each row, since it decides both how the row is drawn and which
        // settings handler it gets.
        const isCurrent = device.deviceId === currentId;
        return (
          <DeviceRow
            key={device.deviceId}
            device={device}
            isCurrent={isCurrent}
            hasNews={breadcrumbsIds.includes(device.deviceId)}
            onChoose={choose}
            onSettings={isCurrent ? openOwnSettings : openOtherSettings}
          />
        );
      })}
      {devices.length > SHOWN_DEVICES && (
        <Touchable aria-expanded={isListExpanded} onPress={onExpand} style={styles.toggle}>
          <SmallLabel text={t(isListExpanded ? 'show-less' : 'show-more')} style={[styles.more, textClr.quaternary]} />
          <Icon name="chevron-down" size={16} style={[tintClr.quaternary, isListExpanded && styles.turned]} />
        </Touchable>
      )}
    </View>
  );
}

/**
 * Both handlers take the record, so that the list can hand the same functions to its rows and each
 * row fills in its own device.
 */
interface DeviceRowProps {
  readonly device: DeviceRecord;
  readonly isCurrent: boolean;
  readonly hasNews: boolean;
  readonly onChoose: (device: DeviceRecord) => void;
  readonly onSettings: (device: DeviceRecord) => void;
}

function DeviceRow({ device, isCurrent, hasNews, onChoose, onSettings }: DeviceRowProps) {
  const { textClr } = useTheme();
  // A missing name becomes an empty text, which keeps the word "undefined" out of the label and
  // out of what is read for the settings button.
  const { name = '', type, cloudConnected } = device;
  // Wider than having no connection: a connected box that isUsable turns down counts too. That is
  // why the small text below looks at cloudConnected again to tell a pending approval from a lost
  // connection.
  const isAway = !isUsable(device);
  // Used for the other boxes only. The current one keeps its own colour even while it is away.
  const nameColor = isAway ? textClr.quaternary : textClr.primary;

  // The texts of a box that is away are not dimmed with the rest: they say why it is.
  const content = (
    <>
      <Image
        aria-hidden
        source={PVO_DEVICE_ICONS_SOURCES[type] ?? DEFAULT_DEVICE_ICON}
        resizeMode="contain"
        style={[styles.picture, isAway && !isCurrent && styleAtoms.op2]}
      />
      <View style={styleAtoms.flx1}>
        <Label text={name} truncate style={[styles.name, isCurrent ? styles.currentName : nameColor]} />
        {isAway && (
          <SmallLabel
            text={t(cloudConnected ? 'device-users-pending' : 'cannot-connect-to-device')}
            linesNumber={2}
            style={textClr.quaternary}
          />
        )}
      </View>
    </>
  );
  // The same content stands in a plain View for the current box and in a Touchable for the others,
  // so onChoose is never called with the current one.
  return (
    <View style={styles.row}>
      {isCurrent ? (
        <View aria-current style={styles.device}>
          <View style={styles.currentMark} />
          {content}
        </View>
      ) : (
        <Touchable onPress={() => onChoose(device)} style={styles.device}>
          {content}
        </Touchable>
      )}
      <View>
        <IconButton
          name="settings"
          size={20}
          accessibilityLabel={`${name}, ${t('tabs-settings')}`}
          spokenNote={noteOfNews(hasNews)}
          disabled={isAway}
          onPress={() => onSettings(device)}
          iconStyle={isAway && styleAtoms.op2}
        />
        {hasNews && <Breadcrumb position={styles.dot} />}
      </View>
    </View>
  );
}

/**
 * The mark of the current box is placed absolutely and so does not push its content aside:
 * pictures line up in all rows. The dot lets touches through to the settings button beneath it.
 */
const styles = StyleSheet.create({
  switcher: { marginBottom: 8, paddingBottom: 8, borderBottomWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'center', paddingRight: 8 },
  device: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 72,
    paddingLeft: 20,
    borderTopRightRadius: 12,
    borderBottomRightRadius: 12,
  },
  currentMark: {
    position: 'absolute',
    left: 0,
    top: 12,
    bottom: 12,
    width: 6,
    borderTopRightRadius: 6,
    borderBottomRightRadius: 6,
    backgroundColor: colors.pvoSelection,
  },
  picture: { width: 45, height: 45 },
  name: { fontSize: 16, lineHeight: 22, fontWeight: '500' },
  currentName: { fontWeight: '700', color: colors.pvoSelection },
  dot: { top: 2, right: 2, pointerEvents: 'none' },
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-end',
    gap: 4,
    minHeight: 40,
    marginRight: 8,
    paddingHorizontal: 12,
    borderRadius: 20,
  },
  more: { fontWeight: '600' },
  turned: { transform: [{ rotate: '180deg' }] },
});
