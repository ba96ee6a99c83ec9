/*
 * Shows the networks that a box sees as rows, or a spinner while there is no list yet. Each
 * network becomes a row keyed by its place, and its signal level becomes an icon and a spoken
 * label. A tap on a row passes through confirmNetwork before it reaches onSelect, while refresh
 * and manual entry go straight to their callbacks. Nothing here remembers what was picked: the
 * owner of the callbacks moves on and replaces this screen.
 */
import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { Touchable } from '@/components/button/Touchable';
import { useStepName } from '@/components/dialogs/layers';
import { Icon } from '@/components/icons/Icon';
import { Page } from '@/components/page/Page';
import { BELOW_BUTTONS, StepButton, StepText, WayOutBar } from '@/components/page/StepPage';
import { Rows } from '@/components/rows/Rows';
import { BaseText } from '@/components/text/BaseText';
import { textStyles } from '@/components/text/textStyles';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';
import type { ZephAccessPoint } from '../link/formats';
import { Caption, Waiting } from '../steps/Notice';
import { confirmNetwork, MEDIUM_SIGNAL } from './alerts';

/**
 * Serves both heightOf, which tells the list how tall a row is, and the row's own style, so the
 * two cannot drift apart. A row that grew with its content would break that.
 */
const ROW_HEIGHT = 60;

/** Two networks may be alike in all that is known of them, so a row is known by its place. */
type Row = { readonly key: string; readonly network: ZephAccessPoint };

/**
 * This and heightOf stand outside the component, so the list gets the same functions on every
 * render.
 */
const keyOf = ({ key }: Row) => key;
const heightOf = () => ROW_HEIGHT;

interface NetworkListProps {
  /** In the order in which they show. None while they are being read. */
  readonly networks?: readonly ZephAccessPoint[];
  /** Not for a network that the box cannot use, and for a weak one only once the person has confirmed it. */
  readonly onSelect: (network: ZephAccessPoint) => void;
  /**
   * Expected to take the present list away while it reads anew: the spinner shows only once
   * networks is undefined again.
   */
  readonly onRefresh: () => void;
  readonly onConnectManually: () => void;
}

/** The networks that a box sees. */
export function NetworkList({ networks, onSelect, onRefresh, onConnectManually }: NetworkListProps) {
  const { textClr, borderClr } = useTheme();
  // No list gives undefined, and the spinner shows. An empty list still counts as a list: it gives
  // the bar with its refresh button, no rows, and the button for manual entry. Keys are the index
  // as a string, so the first row has '0'.
  const rows = useMemo(() => networks?.map((network, at) => ({ key: String(at), network })), [networks]);
  // Stays the same function until onSelect changes, so a render for another reason hands the list
  // nothing new.
  const renderRow = useCallback(({ network }: Row) => <NetworkRow network={network} onSelect={onSelect} />, [onSelect]);
  // The step goes by another name once the list has arrived, so the name tells waiting from
  // choosing.
  useStepName(t(networks ? 'zeph.choose-network' : 'zeph.available-networks'));

  return (
    <Page>
      <WayOutBar />
      <View style={styles.column}>
        <View style={styles.heading}>
          <BaseText role="heading" text={t('zeph.available-networks')} style={[styles.title, textClr.primary]} />
          <StepText text={t('zeph.choose-network-to-connect')} />
        </View>
        {rows ? (
          <>
            <View style={[styles.bar, borderClr.quaternary]}>
              <BaseText text={t('zeph.choose-network')} style={[styles.barText, textClr.primary]} />
              <IconButton name="refresh" accessibilityLabel={t('zeph.wifi-refresh')} onPress={() => onRefresh()} />
            </View>
            <Rows rows={rows} keyOf={keyOf} heightOf={heightOf} renderRow={renderRow} testID="networks" />
            <StepButton
              primary={false}
              text={t('zeph.connect-manually')}
              testID="connect-manually"
              style={styles.manually}
              onPress={() => onConnectManually()}
            />
          </>
        ) : (
          <View style={styles.waiting}>
            <Waiting size={40} style={styles.spinner} />
            <Caption text={t('zeph.searching-wifi-networks')} />
          </View>
        )}
      </View>
    </Page>
  );
}

/**
 * The order of the tests matters: a network that the box cannot use shows as offline however
 * strong its signal is. After that MEDIUM_SIGNAL, which is 3, divides the rest: 4 gives strong, 3
 * medium and 2 weak. confirmNetwork uses the same limit, so the rows with the weak icon are those
 * that ask before they are taken.
 */
function signalOf({ notSupported, rssi }: ZephAccessPoint) {
  if (notSupported) return { icon: 'offline', label: t('zeph.wep-is-not-supported-title') } as const;
  if (rssi > MEDIUM_SIGNAL) return { icon: 'wifi-strong', label: t('zeph.wifi-great') } as const;
  if (rssi === MEDIUM_SIGNAL) return { icon: 'wifi-medium', label: t('zeph.wifi-good') } as const;
  return { icon: 'wifi-weak', label: t('zeph.wifi-poor') } as const;
}

/**
 * The press hands onSelect to confirmNetwork as a callback. It runs at once for a level of 3 or
 * more, after a confirmation below that, and not at all for a network that the box cannot use,
 * whose row can still be pressed and then explains why.
 */
function NetworkRow({ network, onSelect }: Pick<NetworkListProps, 'onSelect'> & Pick<Row, 'network'>) {
  const { textClr, tintClr, borderClr } = useTheme();
  const { name, notSupported, secured, currentWifi } = network;
  const signal = signalOf(network);
  const tint = notSupported ? tintClr.quinary : tintClr.primary;
  // Read out for the row as a whole, since the icons say nothing by themselves. Parts that do not
  // apply are falsy and get filtered out before joining, so a secured network at level 4 that the
  // phone is not on gives its name, the secured text and the label for a strong signal.
  const spoken = [name, currentWifi && t('zeph.your-iphone'), secured && t('zeph.wifi-secured'), signal.label];

  return (
    <Touchable
      accessibilityLabel={spoken.filter(Boolean).join(', ')}
      onPress={() => confirmNetwork(network, () => onSelect(network))}
      style={[styles.row, borderClr.quaternary]}
    >
      <View style={styleAtoms.flx1}>
        <BaseText truncate text={name} style={[styles.name, notSupported ? textClr.quaternary : textClr.primary]} />
        {currentWifi && (
          <BaseText linesNumber={2} text={t('zeph.your-iphone')} style={[styles.note, textClr.quaternary]} />
        )}
      </View>
      {secured && <Icon name="lock" size={18} style={tint} />}
      <View>
        {!notSupported && <Icon name="wifi-strong" style={[styles.whole, tint]} />}
        <Icon name={signal.icon} style={tint} />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, alignSelf: 'center', width: '100%', maxWidth: 520, paddingHorizontal: space[2] },
  heading: { gap: space[2], paddingTop: space[3], paddingBottom: space[2], paddingHorizontal: space[2] },
  title: { ...textStyles.headerTitle, textAlign: 'left' },
  bar: { flexDirection: 'row', alignItems: 'center', paddingLeft: space[2], paddingRight: 6, borderBottomWidth: 1 },
  barText: { flex: 1, fontSize: 15, fontWeight: '600' },
  waiting: { flex: 1, justifyContent: 'center' },
  spinner: { flexGrow: 0 },
  manually: { marginTop: space[1], marginBottom: BELOW_BUTTONS },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    height: ROW_HEIGHT,
    paddingHorizontal: space[2],
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  name: { fontSize: 16 },
  note: { fontSize: 13, lineHeight: 16 },
  // The arcs that a weaker signal lacks stay faintly in view.
  whole: { position: 'absolute', opacity: 0.2 },
});
