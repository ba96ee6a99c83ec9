/*
 * Shows the app that is selected in the store and reacts as its record changes. AppDetail turns
 * the record into facts for the parts that only display, and hands the record itself to the
 * buttons and checks, which need its ids and its catalogue. The checks remember in refs what they
 * saw before, so that a new copy of the same record does not set them off again. The fold states
 * and the unavailable notice also live in the store, and the page changes them by actions.
 */
import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { showAlert } from '@/components/prompts/showAlert';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { APPS_FLAGS, APPS_FLAGS_V2 } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import { store } from '@/store/access';
import { appsActions, appsActionsV2 } from '@/store/actions/box/deviceApps';
import { getAppConfigureErrored, getDescriptionStatus, getReleaseNotesStatus } from '@/store/selectors';
import type { AppRecord, DeviceAppRecord } from '@/store/state/box/deviceApps';
import { useActions } from '@/store/useActions';
import { AppsItemBlock } from '../AppsItemBlock';
import { factsOf, INSUFFICIENT_STORAGE, isCloudApp } from '../records';
import { getSelectedAppDetails } from '../selectors';
import { AppButtons } from './AppButtons';
import { FoldedSection, Information } from './sections';

/**
 * Both scenes draw the same page. The scene name only tells the back button which one to close.
 */
export const AppDetailPage = () => <AppDetail scene="appDetail" />;
export const AppNewDetailPage = () => <AppDetail scene="appNewDetail" />;

/** One app of either catalogue: what it is, and what can be done with it. */
function AppDetail({ scene }: { readonly scene: 'appDetail' | 'appNewDetail' }) {
  const actions = useActions(appsActions);
  const app = useSelector(getSelectedAppDetails);
  const showDescription = useSelector(getDescriptionStatus);
  const showReleaseNotes = useSelector(getReleaseNotesStatus);
  const isUnavailable = useSelector(getAppConfigureErrored);
  const facts = app && factsOf(app);
  // These hooks come before any choice about what to draw and accept a missing app, since React
  // needs the same hooks in the same order on each render.
  useConfigureCheck(app);
  // Progress turns the condition off during a new try, which is what lets the alert return. An
  // error gives true and an alert, a press on install gives progress and false, and a second
  // failure gives true and another alert.
  useStorageAlert(facts?.lastError === INSUFFICIENT_STORAGE && !facts.progress);

  // Without a record, or with one that has no icon, the body stays empty below the bar. The notice
  // stands outside that test, so it can show even then, with an empty name if there are no facts.
  return (
    <Page>
      <NavigationBar defaultLeft leftOnPress={leading(() => close(scene))} title={t('tabs-apps')} />
      {app && facts?.icon ? (
        <ScrollView contentContainerStyle={styles.body}>
          <View style={styles.head}>
            <View style={isTablet && styles.beside}>
              <AppsItemBlock app={facts} />
            </View>
            <AppButtons app={app} />
          </View>
          <FoldedSection
            title={t('description')}
            text={facts.description}
            lines={3}
            isUnfolded={showDescription}
            onToggle={actions.onDescriptionToggle}
          />
          <Information facts={facts} />
          <FoldedSection
            title={t('release-notes')}
            text={facts.releaseNotes}
            lines={1}
            isUnfolded={showReleaseNotes}
            onToggle={actions.onReleaseNotesToggle}
          />
        </ScrollView>
      ) : null}
      {isUnavailable && (
        <ModalDialog
          infoModal
          title={t('app-service-unavailable.title')}
          infoDescription={t('app-service-unavailable.description', { service_name: facts?.name ?? '' })}
          cancelText={t('ok')}
          cancelAction={() => actions.onAppConfigureErrored(false)}
        />
      )}
    </Page>
  );
}

/** Tries the app's own page when this one opens on an installed app, and when an install ends while it is open. */
function useConfigureCheck(app: AppRecord | undefined) {
  // Both checks are called each time, and each returns early for a record of the other catalogue.
  useCloudAppCheck(app);
  useDeviceAppCheck(app);
  // The empty list makes this a cleanup for unmounting only, so the state of the check does not
  // carry over to the next app that is opened.
  useEffect(() => () => void store.dispatch(appsActions.onAppConfigureClearState()), []);
}

/** The first catalogue checks once for each visit, and never an app that had an update to offer when the page opened. */
function useCloudAppCheck(app: AppRecord | undefined) {
  // Undefined means that no cloud record has been seen yet, true that a check is still to come,
  // and false that none will follow in this visit.
  const isAwaited = useRef<boolean>(undefined);
  useEffect(() => {
    if (!app || !isCloudApp(app)) return;
    // Only the first record decides, because ??= leaves false as it is. An app that opens with
    // INSTALL sets true, is checked when its action becomes DELETE, and is not checked again if it
    // is removed and installed once more.
    isAwaited.current ??= app.action !== APPS_FLAGS.UPDATE;
    // DELETE is the action on offer, so it marks an app that is installed.
    if (!isAwaited.current || app.action !== APPS_FLAGS.DELETE) return;
    // Cleared before the dispatch, so that a record changed by it finds no check waiting.
    isAwaited.current = false;
    store.dispatch(appsActions.onCheckAppConfigureURL(true, app.appId));
  }, [app]);
}

/** The second catalogue checks after each install. */
function useDeviceAppCheck(app: AppRecord | undefined) {
  const before = useRef<DeviceAppRecord>(undefined);
  useEffect(() => {
    if (!app || isCloudApp(app)) return;
    const { id, port, configURL = '', localAccessOnly, state, info } = app;
    // The first record counts by its type, and later ones only if the record before was
    // INSTALLING. So INSTALLING to INSTALLED sends a check, while INSTALLED to INSTALLED with
    // other details does not.
    const isNews = before.current
      ? before.current.state === APPS_FLAGS_V2.INSTALLING
      : info?.type === APPS_FLAGS_V2.ONDEVICEAPP;
    // Stored on every change, after the comparison above and whether or not a check follows.
    // Otherwise an old INSTALLING would make later changes look like fresh installs.
    before.current = app;
    if (isNews && state === APPS_FLAGS_V2.INSTALLED)
      store.dispatch(appsActionsV2.onCheckAppConfigureURLV2(true, id, port, configURL, localAccessOnly));
  }, [app]);
}

/** Shows once when the box turns out to be full, and again after each new try that fails for the same reason. */
function useStorageAlert(isBoxFull: boolean) {
  // The effect depends on the boolean alone, so further renders with a full box do not repeat the
  // alert.
  useEffect(() => {
    if (!isBoxFull) return;
    const [title, message] = [t('insufficient-storage.title'), t('insufficient-storage.description')];
    showAlert({ title, message, noCancelButton: true });
  }, [isBoxFull]);
}

/**
 * On a tablet the block asks for 240, the gap is 20 and the buttons are 200 wide, so they share a
 * line from an inner width of 460 and wrap below that.
 */
const styles = StyleSheet.create({
  body: { ...styleAtoms.tabletLandscapeWidth, paddingHorizontal: space[2], paddingBottom: space[3] },
  head: {
    flexDirection: isTablet ? 'row' : 'column',
    flexWrap: isTablet ? 'wrap' : 'nowrap',
    alignItems: isTablet ? 'center' : 'stretch',
    gap: 20,
    paddingVertical: 24,
  },
  // In a narrow window the buttons stand below.
  beside: { flexGrow: 1, flexShrink: 1, flexBasis: 240 },
});
