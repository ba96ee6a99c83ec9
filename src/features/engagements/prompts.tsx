// The dialogs that introduce a feature: what each says, and what its buttons do.
import type { ComponentType } from 'react';
import { type ImageSourcePropType, Linking, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import addDescription from '@/assets/prompts/add-description.png';
import albums from '@/assets/prompts/albums.png';
import cloudSync from '@/assets/prompts/cloud-sync.png';
import desktop from '@/assets/prompts/desktop.png';
import extraCopy from '@/assets/prompts/extra-copy.png';
import family from '@/assets/prompts/family.png';
import filterPhotos from '@/assets/prompts/filter-photos.png';
import holiday from '@/assets/prompts/holiday.png';
import poorConnection from '@/assets/prompts/poor-connection.png';
import printer from '@/assets/prompts/printer.png';
import uloCloudSync from '@/assets/ulo/prompts/cloud-sync.png';
import uloDesktop from '@/assets/ulo/prompts/desktop.png';
import uloExtraCopy from '@/assets/ulo/prompts/extra-copy.png';
import uloPoorConnection from '@/assets/ulo/prompts/poor-connection.png';
import { NotificationDialog } from '@/components/dialogs/NotificationDialog';
import { openURL } from '@/components/links/openURL';
import { whenOnline } from '@/components/prompts/showAlert';
import { BaseText } from '@/components/text/BaseText';
import { textStyles } from '@/components/text/textStyles';
import { useTheme } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { INSTALL_SPROCKET_LINKS, SPROCKET_GUIDE_LINK, SPROCKET_WEBSITE_LINK } from '@/config/constants';
import { IS_ULO, PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { close, navToScene } from '@/navigation/nav';
import type { Params } from '@/navigation/router/route';
import type { ScreenProps } from '@/navigation/screens';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { getUserEmail } from '@/store/selectors';
import type { Engagement } from '@/store/state/app/engagements';
import { ENGAGEMENTS } from '@/store/types/app/engagements';
import { useActions } from '@/store/useActions';

interface Row {
  /** Under it the answer is remembered. */
  readonly id?: Engagement;
  readonly banner: ImageSourcePropType;
  /** Without `accept` or `dismiss` there is no such button. */
  readonly texts: () => { title: string; body?: string; accept?: string; dismiss?: string };
  /** What is more than text, below the body. */
  readonly More?: ComponentType;
  /** Follows once the answer has been told and the dialog has closed. */
  readonly effect?: (params: Params) => unknown;
}

const product = { productName: DEFAULT_DEVICE_NAME };
const SYSTEM = isIOS ? 'ios' : 'android';
const appStore = () => ({ playMarket: t(`engagements.print-with-sprocket.${SYSTEM}`) });
const later = () => t('engagements.later-button');

/** A phone may say that it cannot open its own store, so it is not asked first. */
const openDirectly = (url: string) => Linking.openURL(url).catch(() => {});

function openApps() {
  store.dispatch(actions.appsActions.onGetAppCatalog());
  navToScene('apps');
}

function createAlbum({ fromHelpPage }: Params) {
  const choosePhotos = () => {
    if (fromHelpPage) navToScene('albumsTab');
    store.dispatch(actions.importItems.onShowChooseImportSource({ isImportAndCreateAlbum: true }));
  };
  whenOnline(choosePhotos, 'offline-alert-create-album-text', 'offline-toast-header');
}

function createPost() {
  const choosePhotos = actions.importItems.onShowChooseImportSource({ isImportAndCreatePost: true });
  whenOnline(() => store.dispatch(choosePhotos), 'offline-alert-add-memory-text');
}

function PrinterOffer() {
  const { textClr } = useTheme();
  return (
    <BaseText style={[textStyles.modalBodyText, textClr.secondary]}>
      {t('engagements.print-with-sprocket.install-message', appStore())}
      <BaseText
        text={t('engagements.print-with-sprocket.body-link')}
        onPress={() => openURL(SPROCKET_WEBSITE_LINK)}
        style={[styles.strong, textClr.default]}
      />
    </BaseText>
  );
}

function OwnAddress() {
  const { textClr } = useTheme();
  const email = useSelector(getUserEmail);
  return <BaseText text={email} style={[textStyles.modalBodyText, styles.strong, textClr.secondary]} />;
}

/** Each is a scene of that name. */
const SCENES = {
  organizeAlbums: {
    id: ENGAGEMENTS.ALBUMS_TAB_ORGANIZE,
    banner: albums,
    texts: () => ({
      title: t('engagements.albums.organizing-album-title'),
      body: t('engagements.albums.organizing-album-body', product),
      accept: t('engagements.albums.organizing-album-button'),
      dismiss: later(),
    }),
    effect: createAlbum,
  },
  photosTabFilterPhotos: {
    id: ENGAGEMENTS.PHOTOS_TAB_FILTER_PHOTOS,
    banner: filterPhotos,
    texts: () => ({
      title: t('engagements.photos-tab-filter-photos.title'),
      body: t('engagements.photos-tab-filter-photos.body-message', product),
      dismiss: t('engagements.got-it'),
    }),
  },
  syncCloudStorage: {
    id: ENGAGEMENTS.HAMBURGER_MENU_SYNC_CLOUD_APP,
    banner: IS_ULO ? uloCloudSync : cloudSync,
    texts: () => ({
      title: t('engagements.sync-cloud-storage.title'),
      body: t(`engagements.sync-cloud-storage.body-message.${PROJECT_TYPE}`),
      accept: t('engagements.sync-cloud-storage.primary-button'),
      dismiss: later(),
    }),
    effect: openApps,
  },
  stashwellService: {
    id: ENGAGEMENTS.STASHWELL_SERVICE,
    banner: IS_ULO ? uloExtraCopy : extraCopy,
    texts: () => ({
      title: t('engagements.stashwell-service.title'),
      body: t('engagements.stashwell-service.body-message'),
      accept: t('learn-more'),
      dismiss: t('engagements.stashwell-service.primary-button'),
    }),
    effect: openApps,
  },
  holidayTheme: {
    id: ENGAGEMENTS.HOLIDAY_THEME,
    banner: holiday,
    texts: () => ({
      title: t('holiday-theme.share-love'),
      body: t('holiday-theme.message'),
      accept: t('holiday-theme.ok'),
    }),
  },
  kinfoldPostMemory: {
    id: ENGAGEMENTS.KINFOLD_POST_MEMORY,
    banner: family,
    texts: () => ({
      title: t('engagements.kinfold.coachmark-title'),
      body: t('engagements.kinfold.coachmark-post-memory-body'),
      accept: t('engagements.kinfold.coachmark-post-memory-button'),
      dismiss: later(),
    }),
    effect: createPost,
  },
  poorConnectionEducation: {
    id: ENGAGEMENTS.POOR_CONNECTION_EDUCATION,
    banner: IS_ULO ? uloPoorConnection : poorConnection,
    texts: () => ({
      title: t(`zeph.wifi-poor-connection-title.${PROJECT_TYPE}`),
      body: t(`zeph.wifi-poor-connection-message.${PROJECT_TYPE}`, product),
      accept: t(`zeph.wifi-poor-connection-fix-now.${PROJECT_TYPE}`),
      dismiss: later(),
    }),
    effect: () => navToScene('zephWifiTroubleshooting'),
  },
  getDesktopApp: {
    banner: IS_ULO ? uloDesktop : desktop,
    texts: () => ({
      title: t('dialogs.desktop.get-desktop-app-title-text'),
      body: t('dialogs.desktop.desktop-app-text', product),
      accept: t('dialogs.desktop.get-desktop-app-button'),
      dismiss: later(),
    }),
    More: OwnAddress,
    effect: () => store.dispatch(actions.getDesktopApp.onSend()),
  },
} satisfies Record<string, Row>;

/** The viewer draws these for as long as the store has them due. */
const OVER_THE_VIEWER = {
  addDescription: {
    id: ENGAGEMENTS.SIV_SHOW_ADD_DESCRIPTION,
    banner: addDescription,
    texts: () => ({
      title: t('engagements.siv.add-description-title'),
      body: t('engagements.siv.add-description-body', product),
      accept: t('engagements.siv.add-a-description-button'),
      dismiss: later(),
    }),
  },
  installSprocket: {
    id: ENGAGEMENTS.INSTALL_SPROCKET_APP,
    banner: printer,
    texts: () => ({
      title: t('engagements.print-with-sprocket.title'),
      accept: t('engagements.print-with-sprocket.button', appStore()),
      dismiss: later(),
    }),
    More: PrinterOffer,
    effect: () => openDirectly(INSTALL_SPROCKET_LINKS[SYSTEM]),
  },
  printWithSprocket: {
    id: ENGAGEMENTS.PRINT_WITH_SPROCKET_GUIDE,
    banner: printer,
    texts: () => ({
      title: t('engagements.print-with-sprocket.title'),
      body: t('engagements.print-with-sprocket.learn-how'),
      accept: t('engagements.print-with-sprocket.view-guide'),
      dismiss: later(),
    }),
    effect: () => openDirectly(SPROCKET_GUIDE_LINK),
  },
} satisfies Record<string, Row>;

type PromptScene = keyof typeof SCENES;
export type PromptName = PromptScene | keyof typeof OVER_THE_VIEWER;

const PROMPTS: Readonly<Record<PromptName, Row>> = { ...SCENES, ...OVER_THE_VIEWER };

interface PromptViewProps {
  readonly name: PromptName;
  /** In place of the prompt's own. */
  readonly acceptText?: string;
  readonly onAccept: () => void;
  readonly onDismiss: () => void;
}

/** A prompt as the help shows it: its buttons are the caller's, and no answer is remembered. */
export function PromptView({ name, acceptText, onAccept, onDismiss }: PromptViewProps) {
  const { onMountEngagement } = useActions(actions.engagements);
  const { id, banner, texts, More } = PROMPTS[name];
  const { title, body, accept, dismiss } = texts();
  const choice = (text: string | undefined, onPress: () => void) =>
    text ? { title: upperCase(text), onPress } : undefined;
  return (
    <NotificationDialog
      bannerImage={banner}
      engagementType={id}
      onDialogMounted={onMountEngagement}
      title={title}
      paragraphs={body ? [body] : []}
      primaryButton={choice(acceptText ?? accept, onAccept)}
      secondaryButton={choice(dismiss, onDismiss)}
    >
      {More && <More />}
    </NotificationDialog>
  );
}

interface PromptProps {
  readonly name: PromptName;
  readonly onClose?: () => void;
  readonly onAccepted?: () => void;
  readonly params?: Params;
}

/** Tells the store of the answer, closes, and then does what was offered. */
export function Prompt({ name, onClose, onAccepted, params = {} }: PromptProps) {
  const { onEngagementOpened, onEngagementClosed } = useActions(actions.engagements);
  const { id: msgid, effect } = PROMPTS[name];
  function accept() {
    if (msgid) onEngagementOpened({ msgid });
    onClose?.();
    (onAccepted ?? effect)?.(params);
  }
  function dismiss() {
    if (msgid) onEngagementClosed({ msgid });
    onClose?.();
  }
  return <PromptView name={name} onAccept={accept} onDismiss={dismiss} />;
}

export const InstallSprocket = () => <Prompt name="installSprocket" />;
export const PrintWithSprocket = () => <Prompt name="printWithSprocket" />;

const screenOf =
  (name: PromptScene) =>
  ({ params }: ScreenProps) => <Prompt name={name} params={params} onClose={() => close(name)} />;

export const promptScreens = Object.fromEntries(
  (Object.keys(SCENES) as PromptScene[]).map((name) => [name, screenOf(name)]),
) as Record<PromptScene, ReturnType<typeof screenOf>>;

const styles = StyleSheet.create({
  strong: { fontWeight: '600' },
});
