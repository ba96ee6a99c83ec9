import { type GestureResponderEvent, StyleSheet, useWindowDimensions, View } from 'react-native';
import { CUSTOMER_SUPPORT_LINK, MEDIA_TAB_HEIGHT } from '@/config/constants';
import { IS_PVO } from '@/config/flags';
import { isIPhone55sSE, isSmallAndroid } from '@/config/phone';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { useRoomForActionButton } from '../button/ActionButton';
import { Button } from '../button/Button';
import { Touchable } from '../button/Touchable';
import { LateSpinner, Spinner } from '../page/Spinner';
import { Scroller } from '../rows/Scroller';
import { LargeLabel, SmallLabel } from '../text/Label';
import { Link, LinkText } from '../text/Link';
import { textStyles } from '../text/textStyles';
import { MIN_TOUCH_SIZE, space } from '../theme/metrics';
import { styleAtoms } from '../theme/styleAtoms';
import { useTheme } from '../theme/useTheme';
import { Illustration, type IllustrationName } from './Illustration';

/**
 * On a phone that is no higher, the floating button would hide the last words, or the button that tries again. The phone's
 * own bars take up to 72 of it.
 */
export const LOW_PHONE = 720;

interface PictureFlags {
  readonly fileExplorerEmpty?: boolean;
  /** The feature needs newer firmware. */
  readonly firmwareUpgradeImage?: boolean;
  readonly albumsTabEmpty?: boolean;
  readonly noSearchResults?: boolean;
  /** Nothing is here yet. */
  readonly defaultImage?: boolean;
  /** The request has failed. It also brings the button that calls `onRefresh`. */
  readonly errored?: boolean;
  /** A smaller picture, or none, for a low screen. */
  readonly squeezeImage?: boolean;
}

interface BlockProps extends PictureFlags {
  readonly headerText?: string;
  readonly bodyText?: string;
  /** Offers to add something. */
  readonly hasCTA?: boolean;
  readonly ctaOnPress?: (event: GestureResponderEvent) => void;
  readonly onRefresh?: () => void;
  /** It stands in the list of photos, which leaves the room for its floating button itself. */
  readonly mediaList?: boolean;
}

export interface ListStateProps extends BlockProps {
  readonly loading?: boolean;
  readonly refreshing?: boolean;
  /** The tip about pulling is on show. A pull closes it, by calling `onPullToRefreshToastClose` with `currentScene`. */
  readonly pullToRefreshVisibility?: boolean;
  onPullToRefreshToastClose?(location: string): void;
  readonly currentScene?: string;
  /** As `mediaList`: the state stands inside a list, which does the scrolling. */
  readonly albumsList?: boolean;
}

/** What a list shows in place of its items: it is loading, it is empty, it has failed. */
export function ListState(props: ListStateProps) {
  const { bgClr, tintClr } = useTheme();
  const { firmwareUpgradeImage, currentScene = '' } = props;

  if (props.loading) return <LateSpinner color={tintClr.primary.tintColor} style={styles.fill} />;
  if (props.albumsList || props.mediaList) return <NoVisibleItemsComponent {...props} />;

  const pull = () => {
    if (props.pullToRefreshVisibility) props.onPullToRefreshToastClose?.(currentScene);
    props.onRefresh?.();
  };
  return (
    <Scroller
      refreshing={props.refreshing}
      onRefresh={firmwareUpgradeImage || !props.onRefresh ? undefined : pull}
      contentContainerStyle={[styles.fill, bgClr.primary, firmwareUpgradeImage && styles.firmwarePage]}
    >
      <NoVisibleItemsComponent {...props} />
    </Scroller>
  );
}

export function pictureOf(flags: PictureFlags): IllustrationName | undefined {
  if (flags.fileExplorerEmpty) return 'emptyFolder';
  if (flags.firmwareUpgradeImage) return 'firmware';
  if (flags.albumsTabEmpty && !flags.squeezeImage && !flags.errored) return 'noAlbums';
  if (flags.noSearchResults && !flags.squeezeImage) return 'notFound';
  if (flags.defaultImage) return 'nothingYet';
  return flags.errored ? 'error' : undefined;
}

export function pictureSizeOf({ squeezeImage, defaultImage, errored }: PictureFlags) {
  if (IS_PVO) return 57;
  if (squeezeImage && (defaultImage || errored)) return 120;
  if (errored) return 144;
  return isIPhone55sSE || isSmallAndroid ? 150 : 202;
}

/** A picture, what is the matter, and what can be done about it. */
export function NoVisibleItemsComponent(props: BlockProps) {
  const { bgClr, textClr } = useTheme();
  const { headerText, bodyText, errored } = props;
  const isTight = useWindowDimensions().height <= LOW_PHONE;
  const roomForButton = useRoomForActionButton();
  const picture = pictureOf(props);
  const size = pictureSizeOf({ ...props, squeezeImage: props.squeezeImage || isTight });
  const color = IS_PVO ? textClr.secondary : textClr.primary;

  return (
    <View style={[styles.block, bgClr.primary]}>
      {!props.squeezeImage && <View style={[styles.above, isTight && styles.tight]} />}
      <View style={{ width: size, height: size }}>{picture && <Illustration name={picture} size={size} />}</View>
      {headerText ? (
        <LargeLabel
          role="heading"
          text={headerText}
          style={[textStyles.bodyMain, styles.header, IS_PVO && styles.pvoHeader, isTight && styles.tightHeader, color]}
        />
      ) : null}
      {bodyText ? (
        <SmallLabel text={bodyText} style={[textStyles.subText, styles.body, !headerText && styleAtoms.mt4, color]} />
      ) : null}
      {props.hasCTA && (
        <Touchable onPress={props.ctaOnPress} style={styles.link}>
          <LinkText text={t('empty-list-upload')} style={[textStyles.bodyLink, textClr.theme]} />
        </Touchable>
      )}
      {errored && IS_PVO && (
        <Link
          text={t('ftue.contact-customer-support')}
          url={CUSTOMER_SUPPORT_LINK}
          style={styles.link}
          textStyles={[textStyles.formMini, styleAtoms.f5, textClr.default]}
        />
      )}
      {errored && (
        <View style={styles.retry}>
          <Button
            largeButton
            text={upperCase(t('zeph.retry'))}
            accessibilityLabel={t('zeph.retry')}
            testID="zeph.retry"
            onPress={() => props.onRefresh?.()}
            style={[styleAtoms.w_100_responsive, IS_PVO && bgClr.secondary]}
            textStyles={IS_PVO && textClr.secondary}
          />
        </View>
      )}
      <View style={[styles.above, !props.mediaList && { minHeight: roomForButton }]} />
    </View>
  );
}

/** Stands under a list while its next page loads. */
export const ListLoadingFooter = () => <Spinner style={styles.footer} />;

interface ListEndProps {
  readonly isLoading?: boolean;
  /** The next page could not be loaded. What came before it stays on show. */
  readonly hasFailed?: boolean;
  readonly onRetry: () => void;
}

/** Stands under the rows of a list that comes page by page. */
export function ListEnd({ isLoading, hasFailed, onRetry }: ListEndProps) {
  const { textClr } = useTheme();
  if (!hasFailed) return isLoading ? <ListLoadingFooter /> : null;
  return (
    <View style={styles.end}>
      <SmallLabel
        text={t('media-list.error-list-body')}
        style={[textStyles.subText, styles.body, textClr.quaternary]}
      />
      {isLoading ? (
        <Spinner size="small" style={styles.link} />
      ) : (
        <Touchable accessibilityLabel={t('zeph.retry')} testID="list-end.retry" onPress={onRetry} style={styles.link}>
          <LinkText text={t('zeph.retry')} style={[textStyles.bodyLink, textClr.theme]} />
        </Touchable>
      )}
    </View>
  );
}

export const FamilyTabLoader = () => <LateSpinner style={[styles.fill, styleAtoms.selfStretch]} />;

const styles = StyleSheet.create({
  fill: { flexGrow: 1 },
  footer: { height: 88 },
  end: { alignItems: 'center', paddingVertical: space[2] },
  firmwarePage: { paddingTop: space[2], paddingBottom: 50 },
  block: { flexGrow: 1, alignItems: 'center' },
  // What stands between these two is in the middle, until a low screen leaves them no more than they need.
  above: { flexGrow: 1, minHeight: MEDIA_TAB_HEIGHT },
  tight: { minHeight: 0 },
  header: { maxWidth: 480, marginHorizontal: space[3], marginTop: 33, marginBottom: 10 },
  tightHeader: { marginTop: space[2] },
  pvoHeader: { marginTop: 27, fontSize: 20, lineHeight: 28, fontWeight: '600' },
  body: { maxWidth: 480, marginBottom: space[2], paddingHorizontal: space[3] },
  link: { justifyContent: 'center', minHeight: MIN_TOUCH_SIZE, paddingHorizontal: space[2], borderRadius: 22 },
  retry: { width: '100%', maxWidth: 400, marginTop: IS_PVO ? space[2] : space[3], paddingHorizontal: space[2] },
});
