// What the feed shows in place of posts.
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ActionButton } from '@/components/button/ActionButton';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { Icon, RoundIcon } from '@/components/icons/Icon';
import { ListState, LOW_PHONE } from '@/components/list/ListState';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { Scroller } from '@/components/rows/Scroller';
import { BaseText } from '@/components/text/BaseText';
import { textStyles } from '@/components/text/textStyles';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { isAndroid } from '@/config/checks';
import { ACTION_BUTTON_IMAGE } from '@/config/constants';
import { isLowResolutionTablet, isTablet } from '@/config/phone';
import { t } from '@/i18n/t';
import { getNonGeneratedAvatar } from '@/store/people/avatars';
import { getIsOffline, getUser } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { openInvite, pullFeed, startPost } from './commands';
import { getIsRefreshingFeed } from './selectors';

/**
 * The refresh indicator follows the request recorded in the store, not a state kept here, so it
 * also shows for a refresh that was started elsewhere under the same path.
 */
export const FamilyTabErroredState = () => (
  <ListState
    errored
    headerText={t('family-tab.error-list-header')}
    bodyText={t('family-tab.error-list-body')}
    refreshing={useSelector(getIsRefreshingFeed)}
    onRefresh={pullFeed}
  />
);

/**
 * Serves a feed that has loaded without posts where the first-time page does not apply: others are
 * in the family or invited, that flow has been passed, or the user lacks owner access. The button
 * for a first post is there with or without a network.
 */
export function FamilyTabEmptyState() {
  const { width, height } = useWindowDimensions();
  // Without a network no refresh handler is handed over, as a pull could not reach the box. This
  // reads the bare offline flag, which is narrower than getFeedTrouble.
  const isOffline = useSelector(getIsOffline);
  return (
    <>
      <ListState
        defaultImage
        squeezeImage={isAndroid && isTablet && isLowResolutionTablet(height, width)}
        headerText={t('family-tab.start-sharing-title')}
        bodyText={t('family-tab.start-sharing-txt')}
        refreshing={useSelector(getIsRefreshingFeed)}
        onRefresh={isOffline ? undefined : pullFeed}
      />
      <ActionButton
        src={ACTION_BUTTON_IMAGE}
        text={t('family-tab.post-to-kinfold')}
        accessibilityLabel={t('family-tab-add-a-memory')}
        testID="family-tab-add-a-memory"
        onPress={leading(startPost)}
      />
    </>
  );
}

/** For an owner who is still alone with the box. */
export function FamilyTabFirstTimeFlow() {
  const { bgClr, textClr } = useTheme();
  const { width, height } = useWindowDimensions();
  // Selecting the picture instead of the whole user keeps other changes to the user from redrawing
  // the page.
  const userPic = useSelector((state: RootState) => getNonGeneratedAvatar(getUser(state)));
  // Two cases share the tighter spacing: a window no higher than LOW_PHONE, and an Android tablet
  // on its side, whatever its height. In the style list below, `low` has to come last, because it
  // overrides the gap and the paddings of `firstTime`. It can apply together with `centred`, which
  // sets other properties.
  const isLow = height <= LOW_PHONE || (isAndroid && isTablet && width > height);
  // The round plus and the button at the bottom both open the invitation, so they share one label
  // for screen readers.
  const invite = t('family-tab.ftf-invite-family-member');
  return (
    <>
      <Scroller
        refreshing={useSelector(getIsRefreshingFeed)}
        onRefresh={pullFeed}
        contentContainerStyle={[styles.firstTime, isTablet && styles.centred, isLow && styles.low]}
      >
        <View style={styles.pair}>
          <UserAvatar source={{ uri: userPic }} style={styles.avatar} />
          <Touchable accessibilityLabel={invite} activeOpacity={0.2} onPress={openInvite} style={styles.avatar}>
            <RoundIcon source="add" size={48} style={bgClr.quaternary} />
          </Touchable>
        </View>
        <BaseText
          role="heading"
          text={t('family-tab.ftf-store-separately')}
          style={[textStyles.bodyMain, textClr.primary]}
        />
        <Promises />
      </Scroller>
      <ActionButton
        src="invite"
        text={invite}
        accessibilityLabel={invite}
        testID="family-tab-add-a-memory"
        onPress={openInvite}
      />
    </>
  );
}

/**
 * Each pair is an icon and a translation key. The key also serves as React's key for the row, so
 * no text may appear twice.
 */
const PROMISES = [
  ['private', 'family-tab.ftf-private-place'],
  ['add', 'family-tab.ftf-contribute'],
] as const;

/** What it means to be a member. */
export function Promises() {
  const { textClr, tintClr } = useTheme();
  return (
    <View style={styles.promises}>
      {PROMISES.map(([icon, text]) => (
        <View key={text} style={styles.promise}>
          <Icon name={icon} size={28} style={tintClr.theme} />
          <BaseText text={t(text)} linesNumber={3} style={[styles.promiseText, textClr.primary]} />
        </View>
      ))}
    </View>
  );
}

/**
 * `flexGrow` lets the content fill the scroller, without which there would be no spare height to
 * centre in, while longer content can still grow and scroll. The radius of `avatar` is half its
 * side, which makes a circle as large as the plus icon of 48 beside it. `flex: 1` gives a
 * promise's text the width left by its icon, so that it wraps inside the row.
 */
const styles = StyleSheet.create({
  firstTime: { alignItems: 'center', gap: 48, paddingTop: 48, paddingHorizontal: 24, paddingBottom: 90 },
  centred: { flexGrow: 1, justifyContent: 'center' },
  low: { gap: 24, paddingTop: 24, paddingBottom: 128 },
  pair: { flexDirection: 'row', gap: space[1] },
  avatar: { width: 48, height: 48, borderRadius: 24 },
  promises: { width: '100%', maxWidth: 500, gap: space[2] },
  promise: { flexDirection: 'row', alignItems: 'center', gap: space[2], minHeight: 48 },
  promiseText: { flex: 1, fontSize: 16, lineHeight: 22 },
});
