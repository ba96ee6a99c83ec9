// The two cards above the list of apps.
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, G, Rect } from 'react-native-svg';
import { Button } from '@/components/button/Button';
import { Touchable } from '@/components/button/Touchable';
import { openURL } from '@/components/links/openURL';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { APPS_FLAGS, DEFAULT_DEVICE_NAME, SERVICES_LINK } from '@/config/constants';
import { byEdition, IS_PVO } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { apiGetAppUrl } from '@/net/endpoints/apps';
import { HtmlView } from '@/platform/html-view';
import type { CloudAppRecord } from '@/store/state/box/deviceApps';
import { changeApp } from '../detail/AppButtons';
import { withoutButtons } from '../records';

/**
 * The card has three layers, and their order decides who gets a press: the promotion's markup lies
 * lowest, a clear touch area covers it and opens the app's page, and the button comes last so that
 * it stays on top of that area.
 */
export function PromotedApp({ app, onPress }: { readonly app: CloudAppRecord; readonly onPress: () => void }) {
  const { borderClr } = useTheme();
  const { appId, title = '', progress } = app;
  // Three cases follow from this. With progress the button is disabled and shows that text; with
  // INSTALL and no progress it is the primary button and installs; otherwise it says configure and
  // opens the app's address.
  const canBeEnabled = !progress && app.action === APPS_FLAGS.INSTALL;
  const label = progress ?? t(canBeEnabled ? 'app-install' : 'app-configure');

  // The disabled style keeps full opacity, because the button lies over a picture that would shine
  // through a faded one.
  return (
    <View style={[styles.card, styles.promotion]}>
      <HtmlView html={withoutButtons(app.promo?.templateHtml ?? '')} label={title} />
      <Touchable accessibilityLabel={title} testID="promoted-app" onPress={onPress} style={StyleSheet.absoluteFill} />
      <Button
        smallButton
        primary={canBeEnabled}
        text={upperCase(label)}
        accessibilityLabel={label}
        testID="button-promoted-app"
        disabled={!!progress}
        disabledStyles={styles.solid}
        onPress={() => (canBeEnabled ? changeApp(app, 'INSTALL') : openURL(apiGetAppUrl(appId)))}
        style={[styles.promotionButton, !canBeEnabled && [styles.bordered, borderClr.quaternary]]}
      />
    </View>
  );
}

/** The tiles stand where the texts do not. */
const LOOK = byEdition({
  ulo: { ground: '#F3ECE3', ink: colors.lightBlack, tiles: colors.default },
  crh: { ground: colors.darkBlue, ink: colors.white, tiles: colors.lightBlue },
  pvo: { ground: '#FDF1E4', ink: colors.lightBlack, tiles: colors.default },
});

/**
 * Four shapes on a grid of 100 by 100, turned 12 degrees about its centre. The circle has a radius
 * of 16.5 around 69.5 and 30.5, so it reaches from 53 to 86 and from 14 to 47, the same cell of 33
 * that a square would fill. The drawing is hidden from screen readers.
 */
const Tiles = () => (
  <Svg viewBox="0 0 100 100" aria-hidden style={IS_PVO ? styles.tilesLeft : styles.tilesRight}>
    <G fill={LOOK.tiles} transform="rotate(-12 50 50)">
      <Rect x={14} y={14} width={33} height={33} rx={9} opacity={0.2} />
      <Circle cx={69.5} cy={30.5} r={16.5} opacity={0.45} />
      <Rect x={14} y={53} width={33} height={33} rx={9} opacity={0.35} />
      <Rect x={53} y={53} width={33} height={33} rx={9} opacity={0.7} />
    </G>
  </Svg>
);

/**
 * Shared by the card and its button, so both lead to the same place.
 */
const openServices = () => openURL(SERVICES_LINK);

/**
 * The touch area is laid below the texts and the button, and the texts take no touches. A press on
 * the words therefore opens the link as well, while the button still handles its own.
 */
export function ServicesCard() {
  const product = { productName: DEFAULT_DEVICE_NAME };
  // The ink goes with the ground of the same edition in LOOK, so the two should be changed
  // together.
  const ink = { color: LOOK.ink };
  return (
    <View style={[styles.card, styles.services, { backgroundColor: LOOK.ground }]}>
      <Tiles />
      <Touchable
        role="link"
        accessibilityLabel={t('services-card-title', product)}
        onPress={openServices}
        style={StyleSheet.absoluteFill}
      />
      <View style={styles.block}>
        <View style={styles.texts}>
          <BaseText text={t('services-card-title', product)} style={[styles.title, ink]} />
          <BaseText text={t('services-card-description', product)} style={[styles.description, ink]} />
        </View>
        <Button
          smallButton
          text={upperCase(t(IS_PVO ? 'services-card-learn-more' : 'services-card-read-more'))}
          accessibilityLabel={t('services-card-learn-more')}
          testID="button-services-card"
          onPress={openServices}
          style={styles.servicesButton}
        />
      </View>
    </View>
  );
}

/**
 * The side of the square drawing, fixed when the module loads. On a phone at the right, 12 of 130
 * hang over the side and 28 below the bottom; the card cuts them off and leaves 118 by 102 in
 * view.
 */
const TILES = isTablet ? 200 : 130;

/**
 * The narrower block of the PVO edition is pushed to the right because its tiles stand on the
 * left. Changing one side means changing the other, or the texts would cover the drawing.
 */
const styles = StyleSheet.create({
  card: { marginHorizontal: space[2], marginBottom: space[2], borderRadius: 10, overflow: 'hidden' },
  promotion: { height: isTablet ? 260 : 200, backgroundColor: colors.white },
  promotionButton: { position: 'absolute', bottom: space[2], width: 'auto', minWidth: 160 },
  bordered: { borderWidth: 1 },
  solid: { opacity: 1 },
  services: { minHeight: isTablet ? 220 : 150, justifyContent: 'center', padding: 20 },
  tilesLeft: { position: 'absolute', left: space[1], width: TILES, height: TILES },
  tilesRight: { position: 'absolute', right: -12, bottom: -28, width: TILES, height: TILES },
  // A press beside the button falls through to the card.
  block: {
    width: IS_PVO ? '55%' : '80%',
    alignSelf: IS_PVO ? 'flex-end' : 'flex-start',
    gap: space[2],
    pointerEvents: 'box-none',
  },
  texts: { gap: 4, pointerEvents: 'none' },
  title: { fontSize: IS_PVO ? 14 : 20, fontWeight: '600' },
  description: { fontSize: IS_PVO ? 12 : 16 },
  servicesButton: { alignSelf: 'flex-start', width: 'auto' },
});
