/*
 * Lets a person pick the destination of shared files and starts their upload. The store holds
 * which level of the picker is on show, and presses on a row, on Back or on Cancel go there as
 * actions. The page itself remembers only whether connecting is over, whether a folder was chosen
 * and whether the upload runs. The choice and the copied files may come in either order, so one
 * effect waits until both are there. After that the progress takes the place of the list.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { ToastInternetConnection } from '@/components/connection/toasts';
import { Icon } from '@/components/icons/Icon';
import { ListState } from '@/components/list/ListState';
import { BarTextButton, PlainNavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { showAlert } from '@/components/prompts/showAlert';
import { Label } from '@/components/text/Label';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { DEVICES_SCREEN, LOCALYTICS_EVENT_TYPE, OFFLINE_CONNECTIONS, PICKER_LEVELS } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { t } from '@/i18n/t';
import { getConnectionInfo, onConnectionChange } from '@/platform/network-info';
import { lockToPortrait } from '@/platform/orientation';
import { shareExtension } from '@/platform/share-extension';
import type { SharedItem } from '@/platform/share-extension/types';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { localyticsSingleEventTag } from '@/store/analytics/bridge';
import { getDevices, getSXEErrored } from '@/store/selectors';
import { FolderList, NoFolders } from '../destination/FolderList';
import { ALERT } from './alerts';
import { Connecting, UploadProgress } from './progress';
import { getItems, getScreen, isInFolder } from './state';
import { hasBegun, isLoggedIn, isOnlineCheck, uploadFiles } from './uploading';

const { cirrovaExtension, ui, uploads } = actions;
const { dispatch } = store;

/**
 * Returns the cleanup for the layout effect that runs it, so the flag in the store is true just as
 * long as the page is mounted.
 */
function open() {
  if (!isTablet) lockToPortrait();
  dispatch(ui.onCirrovaExtensionWasOpen(true));
  localyticsSingleEventTag(LOCALYTICS_EVENT_TYPE.notification_share_extension_triggered);
  return () => void dispatch(ui.onCirrovaExtensionWasOpen(false));
}

/** What the back button does: up one folder, or out of the extension, which ends its uploads and no others. */
export function goBack() {
  // Reads the store at the moment of the press, since this runs outside the component. With three
  // levels open, two presses go up and the third, at the list of devices, cancels. Once the upload
  // has begun, the first press cancels already.
  const mayGoUp = getScreen(store.getState()) !== DEVICES_SCREEN && !hasBegun();
  dispatch(mayGoUp ? cirrovaExtension.onBack() : uploads.onCancelUploads(true));
}

function cancel() {
  // Cancels before the share closes. Unlike goBack, this also closes the share by itself.
  dispatch(uploads.onCancelUploads(true));
  shareExtension.close();
}

function useIsOnline() {
  // Undefined until the first answer, and it stays so if the query fails.
  const [type, setType] = useState<string>();
  useEffect(() => {
    // A change may be reported before this answer arrives. What is known by then is newer, so the
    // first answer fills only an empty state.
    getConnectionInfo().then(
      (first) => setType((known) => known ?? first.type),
      () => {},
    );
    return onConnectionChange((connection) => setType(connection.type));
  }, []);
  // An unknown connection counts as online, so no warning flashes up while the page opens.
  return !type || !OFFLINE_CONNECTIONS.includes(type);
}

/** What was so already when the page opened is no news. */
function useOnRise(flag: unknown, tell: () => void) {
  // Holds the flag as the last run of the effect saw it. A flag that stays set is therefore told
  // once, and told again only after it has been unset in between.
  const before = useRef(flag);
  useEffect(() => {
    if (flag && !before.current) tell();
    before.current = flag;
  }, [flag, tell]);
}

interface Props {
  /** Undefined until they have been copied. */
  readonly files?: readonly SharedItem[];
}

/** The only screen of the share extension: it connects, lets the person choose a folder, and shows the upload. */
export function CirrovaExtensionPage({ files }: Props) {
  // Stays false when connecting ends without a login, which keeps the list of folders away.
  const [isAppLoaded, setAppLoaded] = useState(false);
  const [isUploading, setUploading] = useState(false);
  const [isFolderChosen, setFolderChosen] = useState(false);
  const isOnline = useIsOnline();
  const screen = useSelector(getScreen);
  // Once the folder is chosen, the outcome of the files counts, and no list that fails.
  const errored = useSelector(getSXEErrored) && !isFolderChosen;
  useLayoutEffect(open, []);
  useOnRise(errored, ALERT.ERROR_OCCURRED);

  // A long film is still being copied when the folder is chosen. Whoever then goes to another presses again there.
  useEffect(() => setFolderChosen(false), [screen]);
  // Turns true with whichever comes last, the choice or the files. The effect below depends on it
  // alone, so a connection that changes later does not start the same upload twice.
  const isReady = isFolderChosen && !!files;
  useEffect(() => {
    if (!isReady) return;
    // The checks run from left to right and the first that fails stops the rest, so nothing is
    // uploaded without a login and a connection. An empty share takes the choice back, and the
    // list returns from its loading state.
    if (files.length > 0) setUploading(isLoggedIn() && isOnlineCheck(isOnline) && uploadFiles(files));
    else setFolderChosen(false);
  }, [isReady]);

  function body() {
    if (errored) return null;
    if (!isAppLoaded) return <Connecting onOver={() => setAppLoaded(isLoggedIn())} />;
    return (
      <>
        {!isOnline && <ToastInternetConnection customText={t('app-offline-upload-in-progress')} />}
        {isUploading && files ? (
          <UploadProgress files={files} />
        ) : (
          <ItemsList key={screen} isLoading={isFolderChosen} onUpload={() => setFolderChosen(true)} />
        )}
      </>
    );
  }

  // Needs none of the checks in goBack, because the button is on show only below the list of
  // devices and before the upload.
  const back = leading(() => dispatch(cirrovaExtension.onBack()), 100);
  return (
    <Page>
      <PlainNavigationBar
        leftButton={
          screen !== DEVICES_SCREEN &&
          !isUploading && (
            <BarTextButton text={t('cirrova-extension.back')} onPress={back}>
              <Icon name="back" />
            </BarTextButton>
          )
        }
        rightButton={<BarTextButton text={t('cirrova-extension.cancel')} onPress={leading(cancel)} />}
        style={styles.bar}
      />
      {body()}
    </Page>
  );
}

function choose(id: string) {
  // What the id means depends on the level: a file system, a folder or a device. The level is read
  // at the press, not at the last render.
  const state = store.getState();
  const level = getScreen(state);
  if (level === PICKER_LEVELS.FILE_SYSTEMS) return dispatch(cirrovaExtension.onFileSystemChosen({ rootId: id }));
  if (level !== DEVICES_SCREEN) return dispatch(cirrovaExtension.onFolderChosen({ folderId: id }));
  const deviceProxyURL = getDevices(state)?.find(({ deviceId }) => deviceId === id)?.network?.proxyURL;
  return dispatch(cirrovaExtension.onDeviceChosen({ deviceId: id, deviceProxyURL }));
}

/**
 * Has no action, so the share stays open and another row can be chosen.
 */
const tellReadOnly = () => showAlert({ message: t('cannot-upload-read-only'), noCancelButton: true, isOfShare: true });

function ItemsList({ isLoading, onUpload }: { readonly isLoading: boolean; readonly onUpload: () => void }) {
  const items = useSelector(getItems);
  const screen = useSelector(getScreen);
  // Takes the footer away as well, so a second press cannot follow while the files are still being
  // copied.
  if (isLoading) return <ListState loading />;

  function list() {
    // Missing items are still being read, whereas an empty list is a result and shows that there
    // are no folders.
    if (!items) return <ListState loading />;
    return items.length > 0 ? <FolderList rows={items} onChoose={choose} onReadOnly={tellReadOnly} /> : <NoFolders />;
  }
  return (
    <>
      <View style={[styles.fill, styleAtoms.tabletLandscapeWidth]}>{list()}</View>
      {/* It takes a while to read a folder of thousands of files, and nobody waits for that to put more there. */}
      <FooterButton disabled={!isInFolder(screen)} onPress={leading(onUpload)} />
    </>
  );
}

function FooterButton({ disabled, onPress }: { readonly disabled: boolean; readonly onPress: () => void }) {
  const { bgClr, borderClr, textClr } = useTheme();
  return (
    <Touchable disabled={disabled} onPress={onPress} style={[styles.footer, bgClr.secondary, borderClr.quaternary]}>
      <Label
        text={t('cirrova-extension.upload-here')}
        style={[styles.footerText, textClr.primary, disabled && styles.dimmed]}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bar: { minHeight: 60 },
  footer: { justifyContent: 'center', minHeight: 70, borderTopWidth: StyleSheet.hairlineWidth },
  footerText: { ...styleAtoms.font20, fontWeight: '600', textAlign: 'center' },
  dimmed: { opacity: 0.35 },
});
