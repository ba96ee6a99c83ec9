/*
 * Builds the side menu from top to bottom: brand, a scrolling part with the edition's own rows,
 * then cards and the account, which stay in place below the scroll. The edition flags choose
 * between the list of boxes and the upload buttons, and also where the backup card goes. What is
 * new and whether a card is due come from a single selector. Rows that lead to a scene share one
 * handler, while help may open a link or a sheet instead.
 */
import { memo } from 'react';
import { Image, PanResponder, ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { usePageName } from '@/components/dialogs/layers';
import { Icon } from '@/components/icons/Icon';
import { openURL } from '@/components/links/openURL';
import { Page } from '@/components/page/Page';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { Label, SmallLabel } from '@/components/text/Label';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isAndroid, isIOS } from '@/config/checks';
import {
  FEEDBACK_LINK_CRH,
  FEEDBACK_LINK_ULO,
  HELP_PAGE_FAQ_LINK,
  logoImage,
  PRODUCT_NAME,
  ULO_HELP_SCOUTDOCS_URL,
} from '@/config/constants';
import { IS_PVO, IS_ULO, PROJECT_TYPE } from '@/config/flags';
import { getPersonName } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { getUser } from '@/store/selectors';
import { drawerClose, getIsDrawerOpenedFromRouter, navToScene } from '../nav';
import { DrawerButtons } from './buttons';
import { DrawerAutobackupProgressCard } from './cards/DrawerAutobackupProgressCard';
import { DrawerDdProgressCard } from './cards/DrawerDdProgressCard';
import { DeviceSwitcher } from './DeviceSwitcher';
import { DrawerNavItem } from './DrawerNavItem';
import { drawerPosition } from './drawerPosition';
import { getDrawerContentState } from './selectors';

/**
 * The least sideways distance of a stroke, which it must exceed before it can close the menu.
 */
const SWIPE = 10;

/**
 * One wrapped function for the whole menu, shared by the rows, the help row and the account.
 */
const open = leading(navToScene);

/**
 * The texts are looked up when the sheet is opened and not when the module loads, so they follow
 * the language of that moment.
 */
const openFeedbackSheet = () =>
  showOverflowSheet('helpFeedback', [
    { text: t('help.for-device', { productName: t('crh') }), action: () => openURL(HELP_PAGE_FAQ_LINK) },
    { text: t('send-feedback'), action: () => openURL(FEEDBACK_LINK_CRH) },
  ]);

/** On Android a short swipe towards its edge closes the menu. A scroll that drifts sideways is none. */
const swipeToClose = PanResponder.create({
  // Asked in the capture phase, ahead of the ScrollView and the rows. The sign is turned so that
  // movement towards the menu's own edge counts as positive. For a menu on the left, dx -30 with
  // dy 12 gives 30 > 12 and takes the touch; dx -30 with dy 40 stays a scroll; dx -8 is too short
  // whatever dy is.
  onMoveShouldSetPanResponderCapture: (_, { dx, dy }) =>
    isAndroid && (drawerPosition === 'left' ? -dx : dx) > Math.max(SWIPE, Math.abs(dy)),
  // Closes as soon as the stroke is recognised, without waiting for the finger to lift. The router
  // is asked first, so that a menu it does not hold as open is not closed again.
  onPanResponderGrant: () => getIsDrawerOpenedFromRouter() && drawerClose(),
}).panHandlers;

/** The side menu of someone who is signed in. */
export const DrawerContent = memo(function DrawerContent() {
  // The component takes no props, so memo keeps the renders of its parent out and only what its
  // own hooks read draws it again.
  const { deviceId, hasFilesNews, hasSharedNews, hasSettingsNews, isDdCardDue } = useSelector(getDrawerContentState);
  usePageName(t('nav-drawer'));
  // The backup card scrolls with the rows in the other editions but stays above the account in the
  // PVO one. The key on the other card mounts it anew when the current box changes, so nothing it
  // held for one box is carried over to the next. Page is given only the side edge at which the
  // menu lies.
  return (
    <View style={styleAtoms.flx1} {...swipeToClose}>
      <Page edges={['top', 'bottom', drawerPosition]}>
        <ScrollView alwaysBounceVertical={false} contentContainerStyle={styleAtoms.pb1}>
          <Brand />
          {IS_PVO ? <DeviceSwitcher /> : <DrawerButtons />}
          {!IS_PVO && <DrawerAutobackupProgressCard />}
          {IS_ULO && (
            <DrawerNavItem
              icon="files"
              text={t('files-and-folders')}
              hasNews={hasFilesNews}
              onPress={() => open('fileExplorer')}
            />
          )}
          <DrawerNavItem
            icon="shared"
            text={t('share-with-me-tab-title')}
            hasNews={hasSharedNews}
            onPress={() => open('shareTab')}
          />
          <DrawerNavItem
            icon="settings"
            text={t(IS_PVO ? 'app-settings' : 'tabs-settings')}
            hasNews={hasSettingsNews}
            onPress={() => open('settings')}
          />
          <HelpRows />
        </ScrollView>
        {IS_PVO && <DrawerAutobackupProgressCard />}
        {isIOS && isDdCardDue && <DrawerDdProgressCard key={deviceId} />}
        <AccountFooter />
      </Page>
    </View>
  );
});

/**
 * The hook is called inside the markup, which is allowed because it runs in every render and under
 * no condition.
 */
const Brand = () => (
  <View style={styles.brand}>
    <Image aria-hidden source={logoImage[PROJECT_TYPE]} style={styles.logo} />
    <Label text={PRODUCT_NAME} truncate style={[styles.product, useTheme().textClr.primary]} />
  </View>
);

/**
 * The ULO edition gets two rows that open links. The others get a single row, which leads to a
 * scene in the PVO edition and to the sheet elsewhere.
 */
const HelpRows = () =>
  IS_ULO ? (
    <>
      <DrawerNavItem icon="help" text={t('help.header')} onPress={() => openURL(ULO_HELP_SCOUTDOCS_URL)} />
      <DrawerNavItem icon="comment" text={t('send-feedback')} onPress={() => openURL(FEEDBACK_LINK_ULO)} />
    </>
  ) : (
    <DrawerNavItem
      icon="help"
      text={t('help-and-feedback')}
      onPress={IS_PVO ? () => open('help') : openFeedbackSheet}
    />
  );

/**
 * Lies outside the ScrollView, so the account can be reached however long the menu grows.
 */
function AccountFooter() {
  const { borderClr, textClr, tintClr } = useTheme();
  // The empty object stands in when there is no user, so that the three fields are undefined and
  // the footer still renders.
  const { email, picture, user_metadata: metadata } = useSelector(getUser) ?? {};
  const name = getPersonName({ user_metadata: metadata });
  // Missing parts are dropped before joining, so no stray comma is read: without a name the label
  // is the title and the email alone. For the picture, an empty profile_picture_data gives way to
  // picture just as a missing one does.
  return (
    <Touchable
      accessibilityLabel={[t('tabs-account'), name, email].filter(Boolean).join(', ')}
      testID="drawer-account"
      onPress={() => open('account')}
      style={[styles.footer, borderClr.quaternary]}
    >
      <UserAvatar source={{ uri: metadata?.profile_picture_data || picture }} style={styles.avatar} />
      <View style={styleAtoms.flx1}>
        {/* Without a name its line stays, and the address beneath it where it is. */}
        <Label text={name || ' '} truncate style={[styles.name, textClr.primary]} />
        {email ? <SmallLabel text={email} truncate style={textClr.quaternary} /> : null}
      </View>
      <Icon name="chevron" size={20} style={tintClr.quinary} />
    </Touchable>
  );
}

/**
 * The product name may shrink, which lets a long one be cut off beside the logo, whose size is
 * fixed.
 */
const styles = StyleSheet.create({
  brand: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 72, paddingTop: 8, paddingHorizontal: 18 },
  logo: { width: 40, height: 40 },
  product: { flexShrink: 1, fontSize: 22, lineHeight: 30, fontWeight: '700', letterSpacing: -0.3 },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 72,
    paddingHorizontal: 16,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  avatar: { width: 36, height: 36 },
  name: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
});
