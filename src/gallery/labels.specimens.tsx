// The app's own labels at the places that leave them little room. A browser test looks for those that do not fit, in
// every language, so a new button, caption of a footer or title of a page is entered here.
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { ActionButton } from '@/components/button/ActionButton';
import { IconButton } from '@/components/button/IconButton';
import { InputField } from '@/components/dialogs/InputField';
import { DialogButton } from '@/components/dialogs/ModalDialog';
import { BarTextButton, NavigationBar } from '@/components/page/NavigationBar';
import { StepButton } from '@/components/page/StepPage';
import { DeviceListItem } from '@/components/settings/DeviceListItem';
import { doNothing, type Shelf, Stage } from '@/components/testing/specimens';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { FooterToolbar, FooterToolbarButton } from '@/components/toolbar/FooterToolbar';
import { PROJECT_TYPE } from '@/config/flags';
import { AlbumPickerNavBar, ImagePickerNavBar } from '@/features/uploads/picker/bars';
import { type TextKey, t } from '@/i18n/t';
import { DrawerButtons } from '@/navigation/drawer/buttons';
import { SelectionBar } from '@/navigation/tabs/NavigationBarTabBar';
import { device } from '@/platform/device';

/**
 * Translates at the moment of the call and keeps the order of the keys. The lists below are
 * therefore functions called while a specimen renders: arrays built at module load would keep the
 * texts of the language that was current then.
 */
const inAll = (...keys: TextKey[]) => keys.map((key) => t(key));

/**
 * Drawn at the width of a page by Column. The last entry has one text per edition, and only that
 * of the running edition appears, so the others are seen by choosing their edition in the gallery.
 * The same holds for the keys that end in the project type in the lists below.
 */
const pageButtons = () => [
  ...inAll('sign-in', 'sign-in-pvo', 'get-started', 'dont-have-account-pvo', 'EULA.eula-agree-button'),
  ...inAll('sign-in-continue', 'sign-out', 'sign-out-no-dots', 'try-again', 'customer-support', 'next', 'skip', 'ok'),
  ...inAll('ftue.continue', 'ftue.start-backup', 'ftue.backup-later', 'ftue.backup-refuse', 'ftue.settings'),
  ...inAll('ftue.turn-on', 'ftue.use-only-wifi', 'ftue.use-wifi-and-cell', 'ftue.skip', 'ftue.give-permission'),
  ...inAll('ftue.view-files', 'ftue.back-to-sign-in', 'ftue.retry', 'ftue.retry-connection', 'ftue.sign-out'),
  ...inAll('ftue.retry-connections', 'invite-someone', 'later', 'privacy-statement-continue', 'factory-reset'),
  ...inAll('privacy-statement-details', 'product-improvement.agree', 'product-improvement.do-not-share'),
  ...inAll('approve-page-change-device', 'onboarding-security-code-troubleshooting-steps', 'search-button'),
  ...inAll(
    'connect-manually',
    'zeph.connect-manually',
    'zeph.connect',
    'zeph.need-help',
    'zeph.continue',
    'zeph.retry',
  ),
  ...inAll(
    'zeph.show-location-enable-location',
    'zeph.settings',
    'zeph.switch-wifi',
    'zeph.not-my-device',
    'zeph.back',
  ),
  ...inAll('zeph.soft-ap-retry-ulo', 'zeph.solid-light', 'zeph.blinking-light', 'change-wi-fi', 'contact-support'),
  ...inAll('send-device-logs.download', 'send-device-logs.retry-uploading', 'send-device-logs.delete-logs-file'),
  ...inAll('send-device-logs.try-again', 'send-device-logs.cancel', 'zeph.cancel', 'dd-41'),
  ...inAll('usb-export.copy-now', 'usb-export.make-changes', 'usb-export.copy-all', 'usb-export.copy-overflow-button'),
  ...inAll(
    'usb-copy.button-return-home',
    'usb-copy.files',
    'usb-copy.open-select-files-button',
    'cancel-copy',
    'copy-to',
  ),
  ...inAll('usb-general.from-usb', 'usb-general.to-usb', 'dd-35', 'dd-36', 'dd-46', 'close', 'action-cancel'),
  ...inAll('firmware-upgrade.fuh-6', 'firmware-upgrade.fuh-7', 'firmware-upgrade.lets-start', 'firmware-upgrade.later'),
  ...inAll('move-here', 'copy-here', 'cirrova-extension.upload-here', 'help.go-to-photos', 'theme-choose-color'),
  ...inAll('services-open-site', 'app-install', 'app-configure', 'app-uninstall', 'force-update.see-all-updates'),
  ...inAll('factory-reset-during-onboarding.check-led-btn-solid', 'approval-denied-connect-button', 'set-cover'),
  t(`zeph.wifi-troubleshooting-maybe-later.${PROJECT_TYPE}`),
];

/**
 * These get 64 less in width than the buttons of pages, so a label that is used in both places,
 * such as 'ok' or 'later', is entered in both lists.
 */
const dialogButtons = () => [
  ...inAll('confirm', 'cancel', 'ok', 'okay', 'later', 'got-it', 'nevermind', 'proceed', 'lets-do-it', 'learn-more'),
  ...inAll(
    'approve',
    'deny',
    'approve-request',
    'approve-reject-request',
    'create',
    'rename',
    'delete',
    'remove',
    'move',
  ),
  ...inAll(
    'remove-access-primary-btn',
    'private-share-remove-shared-items-remove-button',
    'successfully-connected-okay',
  ),
  ...inAll('amazon-review.leave-review', 'sign-out-dialog-approve-label', 'invite-button', 'import.on-it', 'reboot'),
  ...inAll(
    'firmware-upgrade.not-now',
    'import.dismiss-import',
    'go-to-settings',
    'delete-share-link-confirm',
    'shut-down',
  ),
  ...inAll(
    'shut-down-understand',
    'factory-reset-confirm',
    'confirm-changes',
    'device-drive-switch-confirmation-continue',
  ),
  ...inAll('engagements.got-it', 'engagements.later-button', 'engagements.sync-cloud-storage.primary-button'),
  ...inAll('engagements.albums.organizing-album-button', 'engagements.stashwell-service.primary-button'),
  ...inAll('engagements.kinfold.coachmark-post-memory-button', 'engagements.siv.add-a-description-button'),
  ...inAll('engagements.print-with-sprocket.view-guide', 'dialogs.desktop.get-desktop-app-button', 'holiday-theme.ok'),
  t(`invite-reminder-title.${PROJECT_TYPE}`),
  t(`zeph.wifi-poor-connection-fix-now.${PROJECT_TYPE}`),
];

/**
 * Each of these gets a stage of its own, 120 high, instead of a place in a column.
 */
const floatingButtons = () => [
  ...inAll(
    'media-view-add-photos',
    'edit-and-organize',
    'create-an-album',
    'album-share',
    'add-something',
    'add-share',
  ),
  ...inAll('family-tab.post-to-kinfold', 'family-tab.ftf-invite-family-member', 'album-create-new', 'album-add-photos'),
  t(`firmware-upgrade.upgrade-details.${PROJECT_TYPE}`),
];

/** What stands side by side, as much of it as there can be. */
const footers: readonly (readonly TextKey[])[] = [
  ['share', 'album-add-to-existing', 'delete', 'save-to-camera-roll'],
  ['share', 'album-add-to-existing', 'delete', 'save-to-device'],
  ['share', 'delete', 'rename', 'move'],
  ['share', 'file-info.title', 'open-in', 'more'],
  ['remove-photo'],
];

/**
 * One caption more than the fullest footer above, so each has less room. These are drawn in the
 * dark theme on black. Like the footers above they hold keys and not texts, and so can be built
 * once: Footer translates them when it renders.
 */
const viewerFooters: readonly (readonly TextKey[])[] = [
  ['share', 'album-add-to-existing', 'delete', 'save-to-camera-roll', 'more'],
  ['share', 'album-add-to-existing', 'remove-album-btn', 'save-to-device', 'more'],
];

/**
 * Each title is drawn in a bar with a search button at its right, which takes part of the width.
 * The titles with a count are added from countTitles, which is declared further down; that works
 * because this function is first called on rendering, when the whole module has loaded.
 */
const titles = () => [
  ...inAll('help.header', 'albums'),
  ...inAll(
    'tabs-account',
    'tabs-apps',
    'settings-page-title',
    'theme',
    'language-switcher.language',
    'about',
    'zeph.wifi',
  ),
  ...inAll(
    'choose-album',
    'select-photo',
    'tab-backup',
    'tab-backup-to',
    'tab-backup-folders',
    'tab-pip',
    'tab-device',
  ),
  ...inAll('tab-device-configuration', 'sci.nav-bar-title', 'request-approved', 'disable-passcode', 'set-passcode'),
  ...inAll(
    'open-source-licenses',
    'license-agreement',
    'terms-of-service',
    'help.feature-introductions',
    'zeph.advanced',
  ),
  ...inAll('dd-4', 'dd-30', 'dd-40', 'device-update.learn-more', 'force-update.whats-new-label', 'conversation'),
  ...inAll('invite-to-collaborate', 'people-with-access', 'description'),
  ...countTitles(),
  t(`family-tab.family-details.${PROJECT_TYPE}`),
];

/**
 * Used twice: among the titles of pages, and in the selection bar, where the room is different.
 * The count of 128 gives the text three digits to hold, where a count of 5 would make it look
 * shorter than it can get.
 */
const countTitles = () => [
  ...inAll('select-mode-title', 'select-mode-title-item-selected', 'one-item-selected'),
  t('select-mode-title-items-selected', { numberOfSelectedFiles: 128 }),
];

/**
 * The literal types have to be kept for the spread into inAll, which takes known text keys and no
 * plain strings. These titles are drawn with the ellipsis in the middle, unlike the ones above.
 */
const TAB_TITLES = [
  'activity-page-title',
  'files-page-title',
  'photos-page-title',
  'media-tabs.albums',
  'share-tab-nav-bar',
  'share-with-me-tab-title',
] as const;

/**
 * The width also decides the kind of button: exactly PAGE gives buttons of a page, and every other
 * width gives buttons of a dialog. A further width for page buttons would need a change to this
 * test. The text serves as the key, so within one column the texts should differ.
 */
const Column = ({ texts, width }: { readonly texts: readonly string[]; readonly width: number }) => (
  <View style={[styles.column, { width }]}>
    {texts.map((text) => (
      <Fragment key={text}>{width === PAGE ? <PageButton text={text} /> : <InDialog label={text} />}</Fragment>
    ))}
  </View>
);

/**
 * The label is also the test ID, so a test that finds a button has the text that ought to fit in
 * it. The other buttons here that take their text from a list do the same.
 */
const PageButton = ({ text }: { readonly text: string }) => (
  <StepButton text={text} testID={text} onPress={doNothing} />
);
/**
 * Takes the same text as PageButton but draws the button that real dialogs use, with that button's
 * own padding and font.
 */
const InDialog = ({ label }: { readonly label: string }) => (
  <DialogButton label={label} testID={label} onPress={doNothing} />
);

/** What a narrow phone leaves between the edges of a page, of a dialog and of the side menu. */
const PHONE = Math.min(device.window.width, 360);
/**
 * 312 on a window of 360 or wider, since the phone's width is capped there; a window of 320 gives
 * 272. The widths are worked out once as the module loads, so resizing the window later does not
 * change them.
 */
const PAGE = PHONE - 48;
/**
 * 248 at the full 360, and 208 on a window of 320.
 */
const DIALOG = PHONE - 112;
/**
 * For a dialog that takes nine tenths of the width, less 40: 324 - 40 = 284 at the full 360. The
 * input fields use it, and share it with the button at their right.
 */
const WIDE_DIALOG = 0.9 * PHONE - 40;
/**
 * Four fifths of the width, which is 288 at the full 360.
 */
const DRAWER = 0.8 * PHONE;

/**
 * Puts all captions of one list into a single bar, because the room for each depends on how many
 * stand beside it. Every button has the same icon, as only the captions are of interest. The dark
 * theme has to be handed to the bar and to each button alike.
 */
const Footer = ({ texts, darkTheme }: { readonly texts: readonly TextKey[]; readonly darkTheme?: boolean }) => (
  <FooterToolbar darkTheme={darkTheme} style={styles.footer}>
    {texts.map((text) => (
      <FooterToolbarButton key={text} darkTheme={darkTheme} text={t(text)} iconSrc="share" onPress={doNothing} />
    ))}
  </FooterToolbar>
);

/**
 * One element serves all the bars that show it, which React allows because elements are never
 * changed. It is there to take up room beside the title.
 */
const search = <IconButton name="search" accessibilityLabel="Search" onPress={doNothing} />;

/**
 * The gallery's entry gathers modules by the ending of their file name and takes the default
 * export, so this shelf needs no registration. The title is what `?shelf=Labels` selects, and each
 * key below becomes a caption. Every specimen is a function that the gallery mounts as a
 * component, and mounts again for a new language, so the texts are translated anew. The image
 * picker's bar is drawn with 0 and with 128 selected, to cover it both without a selection and
 * with a long count.
 */
export default {
  title: 'Labels',
  specimens: {
    'Buttons of pages': () => <Column texts={pageButtons()} width={PAGE} />,
    'Buttons of dialogs': () => <Column texts={dialogButtons()} width={DIALOG} />,
    // As if somebody had typed it: a browser tells only of such text that it is cut off.
    'Hints in fields of dialogs': () =>
      inAll('invite-via-email-placeholder').map((hint) => (
        <View key={hint} style={[styles.column, { width: WIDE_DIALOG }]}>
          <InputField
            singleField
            accessibilityLabel={hint}
            placeholder={hint}
            value={hint}
            testID={hint}
            onChange={doNothing}
            right={<IconButton name="contacts" accessibilityLabel="Contacts" onPress={doNothing} />}
          />
        </View>
      )),
    'Buttons of the side menu': () => (
      <View style={styles.drawer}>
        <DrawerButtons />
      </View>
    ),
    'Floating buttons': () =>
      floatingButtons().map((text) => (
        <Stage key={text} height={120}>
          <ActionButton text={text} src="select" accessibilityLabel={text} testID={text} onPress={doNothing} />
        </Stage>
      )),
    'Captions of footers': () => footers.map((texts) => <Footer key={texts.join()} texts={texts} />),
    'Captions over a photo': () => (
      <View style={styleAtoms.bgBlack}>
        {viewerFooters.map((texts) => (
          <Footer key={texts.join()} darkTheme texts={texts} />
        ))}
      </View>
    ),
    'Titles of pages': () =>
      titles().map((title) => <NavigationBar key={title} defaultLeft title={title} right={search} />),
    'Titles that give way to names': () =>
      inAll(...TAB_TITLES).map((title) => (
        <NavigationBar key={title} defaultLeft title={title} ellipsizeMode="middle" right={search} />
      )),
    'Titles beside a word': () => (
      <>
        {countTitles().map((title) => (
          <SelectionBar key={title} title={title} />
        ))}
        {inAll('move-to', 'select-cover-photo').map((title) => (
          <NavigationBar key={title} title={title} right={<BarTextButton text={t('cancel')} />} />
        ))}
        <NavigationBar
          title={t('description')}
          left={<BarTextButton text={t('cancel')} />}
          right={<BarTextButton text={t('done')} />}
        />
        {[0, 128].map((count) => (
          <ImagePickerNavBar
            key={count}
            albumTitle={t('picker.all-photos')}
            albumsLoading={false}
            selectedCount={count}
            isSelecting={false}
            onAlbumSelectionStarted={doNothing}
            onCancelled={doNothing}
            onCompleted={doNothing}
          />
        ))}
        <AlbumPickerNavBar onCancelled={doNothing} />
      </>
    ),
    'Names beside the name of a box': () =>
      inAll('device-name', 'auto-camera-backup-to').map((name) => (
        <DeviceListItem
          key={name}
          leftText={name}
          rightTextEnd="Living room on the ground floor"
          truncateString
          onPress={doNothing}
        />
      )),
  },
} satisfies Shelf;

/**
 * The relative position keeps each footer in the flow of the page, so that several can stand one
 * below the other. A column is centred and gets its width from the component, while the drawer's
 * is fixed here.
 */
const styles = StyleSheet.create({
  column: { alignSelf: 'center', gap: 8, paddingVertical: 8 },
  drawer: { width: DRAWER },
  footer: { position: 'relative' },
});
