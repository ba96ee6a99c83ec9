import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { CONNECTION_TYPE_INFO_ICON, DEVICE_ATTACHMENT_STATES, type ThemeName } from '@/config/constants';
import { t } from '@/i18n/t';
import type { DeviceRecord } from '@/store/state/box/devices';
import { IconButton } from '../button/IconButton';
import { Touchable } from '../button/Touchable';
import { Icon } from '../icons/Icon';
import { Breadcrumb, noteOfNews } from '../kit/marks';
import { openURL } from '../links/openURL';
import { Spinner } from '../page/Spinner';
import { Label, SmallLabel } from '../text/Label';
import { colors } from '../theme/colors';
import { styleAtoms } from '../theme/styleAtoms';
import { useTheme } from '../theme/useTheme';
import { PRESSED_OPACITY, RowArrow, useRowStyle } from './Row';

interface DeviceListItemProps {
  readonly leftText?: string;
  readonly leftSubText?: string;
  readonly leftStyle?: StyleProp<TextStyle>;
  readonly leftTextContainerStyle?: StyleProp<ViewStyle>;
  /** Marks the row as having something new. */
  readonly breadcrumbs?: boolean;

  readonly rightText?: string;
  /** The value is a name of any length: it keeps to one line, and leaves the left text whole. */
  readonly truncateString?: boolean;
  readonly rightStyle?: StyleProp<TextStyle>;
  readonly rightContainerStyle?: StyleProp<ViewStyle>;
  /** A button that explains the kinds of connection, in a row that cannot be pressed. */
  readonly rightInfoIcon?: boolean;

  readonly rightTextEnd?: string;
  readonly rightTextEndContainerStyle?: StyleProp<ViewStyle>;
  /** Stands in place of `rightTextEnd`. */
  readonly spinner?: boolean;
  readonly warning?: boolean;

  /** From 0 to 1. */
  readonly wifiLevel?: number;
  /** Warns under the left text while the signal is weak. */
  readonly poorConnectionAlert?: boolean;
  /** Shows the signal and `textWithImageText`, the name of the network. */
  readonly textWithImage?: boolean;
  readonly textWithImageText?: string;
  readonly textWithImageStyle?: StyleProp<TextStyle>;

  /** The box that the row stands for. Its state shows in place of the arrow. */
  readonly otherDeviceItem?: Pick<DeviceRecord, 'cloudConnected' | 'attachedStatus'>;
  /** Shows a swatch of that theme. */
  readonly deviceThemeColor?: ThemeName;

  readonly onPress?: () => void;
  readonly disabled?: boolean;
  readonly noRightArrow?: boolean;
  /** The arrow stands beside the first line. */
  readonly highListItem?: boolean;
  readonly style?: StyleProp<ViewStyle>;
  readonly accessibilityLabel?: string;
  readonly testID?: string;
}

export function signalOf(level = -1) {
  if (level >= 0.9) return 'wifi-strong';
  if (level >= 0.4) return 'wifi-medium';
  return typeof level === 'number' && level >= 0 ? 'wifi-weak' : undefined;
}

/** The general row of settings, whatever its name says: a text at the left, a value or a state at the right. */
export function DeviceListItem(props: DeviceListItemProps) {
  const { onPress, disabled, otherDeviceItem: device, deviceThemeColor } = props;
  const { borderClr, tintClr } = useTheme();
  const style = [useRowStyle(), props.style];

  if (!onPress)
    return (
      <View testID={props.testID} style={style}>
        <Name {...props} />
        <Values {...props} />
      </View>
    );

  const isOffline = device && !device.cloudConnected;
  const isPending = device?.attachedStatus === DEVICE_ATTACHMENT_STATES.PENDING_APPROVAL;
  const states = [
    noteOfNews(props.breadcrumbs),
    isOffline && t('device-offline'),
    isPending && t('device-users-pending'),
  ].filter(Boolean);
  return (
    <Touchable
      accessibilityLabel={props.accessibilityLabel}
      spokenNote={states.join(', ')}
      testID={props.testID}
      disabled={disabled}
      activeOpacity={isOffline || isPending ? 1 : PRESSED_OPACITY}
      onPress={() => onPress()}
      style={style}
    >
      <Name {...props} />
      <Values {...props} rightInfoIcon={false} />
      {isOffline && <Icon name="unreachable" label={t('device-offline')} style={tintClr.quaternary} />}
      {isPending && <Icon name="pending" label={t('device-users-pending')} style={tintClr.quaternary} />}
      {deviceThemeColor && (
        <View style={[styles.swatch, borderClr.quaternary, { backgroundColor: colors[deviceThemeColor] }]} />
      )}
      {!props.noRightArrow && !device && (
        <View style={props.highListItem && styleAtoms.selfStart}>
          <RowArrow />
        </View>
      )}
    </Touchable>
  );
}

function Name(props: DeviceListItemProps) {
  const { leftText = '', leftSubText, leftStyle } = props;
  const { textClr } = useTheme();
  return (
    <>
      {props.breadcrumbs && (
        <View style={styles.marker}>
          <Breadcrumb />
        </View>
      )}
      <View style={[styles.name, props.truncateString && styles.whole, props.leftTextContainerStyle]}>
        <Label text={leftText} style={[textClr.primary, props.disabled && styleAtoms.op6, leftStyle]} />
        {leftSubText ? <SmallLabel text={leftSubText} style={[styleAtoms.lh5, textClr.quaternary, leftStyle]} /> : null}
        {props.poorConnectionAlert && signalOf(props.wifiLevel) === 'wifi-weak' && (
          <SmallLabel text={t('zeph.wifi-poor-connection')} style={[styleAtoms.font12, textClr.error]} />
        )}
      </View>
    </>
  );
}

function Values(props: DeviceListItemProps) {
  const { rightText, rightTextEnd, textWithImageText = '' } = props;
  const { textClr, tintClr } = useTheme();
  const text = [styles.text, textClr.primary, props.rightStyle];
  const signal = <Signal level={props.wifiLevel} />;

  return (
    <>
      {props.textWithImage && (
        <View style={styles.value}>
          {signal}
          <Label text={textWithImageText} truncate style={[text, props.textWithImageStyle]} />
        </View>
      )}
      {rightText ? (
        <View style={[styles.value, props.rightContainerStyle]}>
          <Label text={rightText} truncate={props.truncateString} style={text} />
        </View>
      ) : null}
      {props.rightInfoIcon && (
        <IconButton
          name="info"
          size={20}
          accessibilityLabel={t('connection-info-icon')}
          testID="connection-info-icon"
          onPress={() => openURL(CONNECTION_TYPE_INFO_ICON)}
          iconStyle={tintClr.quaternary}
          style={styles.info}
        />
      )}
      {props.spinner && <Spinner size="small" style={props.rightTextEndContainerStyle} />}
      {rightTextEnd && !props.spinner ? (
        <View style={[styles.value, props.rightTextEndContainerStyle]}>
          {signal}
          {props.warning && <Icon name="error" size={18} style={tintClr.error} />}
          <Label text={rightTextEnd} truncate style={text} />
        </View>
      ) : null}
    </>
  );
}

/** The arcs that a signal reaches, over all of them in a pale tint. */
function Signal({ level }: { readonly level?: number }) {
  const { tintClr } = useTheme();
  const signal = signalOf(level);
  if (!signal) return null;
  return (
    <View>
      <Icon name="wifi-strong" size={20} style={tintClr.senary} />
      <Icon name={signal} size={20} style={styleAtoms.abs} />
    </View>
  );
}

const styles = StyleSheet.create({
  marker: { width: 20, height: 20, marginLeft: -5, marginRight: -5 },
  name: { flexGrow: 1, flexShrink: 1, gap: 2 },
  whole: { flexShrink: 0 },
  // A long value gives way before the name does.
  value: {
    flexShrink: 3,
    maxWidth: '65%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 6,
  },
  text: { flexShrink: 1, textAlign: 'right' },
  info: { margin: -12, marginLeft: -8 },
  swatch: { width: 24, height: 24, borderRadius: 12, borderWidth: 1 },
});
