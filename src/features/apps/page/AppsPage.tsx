/*
 * Shows the apps that can be added and opens the page of the one that is pressed. Terms,
 * connection trouble, a failed listing or an empty one each take the place of the list when they
 * apply. The list lives in the store; this page asks for it again when a box comes into reach, on
 * a pull and on a retry. Content and useLateListing both use getTrouble, so the page asks again
 * under the same rule by which it shows the list.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { CannotConnectToDeviceScreen, Offline } from '@/components/connection/screens';
import { ListState } from '@/components/list/ListState';
import { NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { Scroller } from '@/components/rows/Scroller';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { sceneKeys } from '@/config/sceneKeys';
import { ImportPicture } from '@/features/cloudImports/pictures';
import { useImportList } from '@/features/cloudImports/useImportList';
import { t } from '@/i18n/t';
import { TermsOfService } from '@/legal/terms/TermsOfService';
import { close, getCurrentScene, navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { appsActions, sci } from '@/store/actions/box/deviceApps';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { AppRecord } from '@/store/state/box/deviceApps';
import { useActions } from '@/store/useActions';
import { AppsItemBlock } from '../AppsItemBlock';
import { factsOf, idOf, isCloudApp } from '../records';
import { getHasAppsListingFailed, getIsAppCatalogV2, getIsAppsRefreshing, getPromotedApp } from '../selectors';
import { PromotedApp, ServicesCard } from './cards';
import { SciInfoPopup } from './SciInfoPopup';

function openDetail(app: AppRecord) {
  const scene = getCurrentScene();
  // With a detail page already in front, a further press does nothing, so it cannot change the
  // selected app beneath that page.
  if (scene === sceneKeys.appDetail || scene === sceneKeys.appNewDetail) return;
  // Selected before the move, because the detail page takes its app from the store and gets none
  // through navigation.
  store.dispatch(appsActions.onAppDetailSelect(app));
  navToScene(isCloudApp(app) ? sceneKeys.appDetail : sceneKeys.appNewDetail);
}

const leave = leading(() => close(sceneKeys.apps));

/** Why there is no list. That of an older box comes from its maker, though the box be off. */
function getTrouble(state: RootState) {
  // Only an unreachable box with the older catalogue is excused. Being offline still counts for
  // both, since that list also needs the network. Installing from the list is stricter: changeApp
  // looks at the connection without this exception.
  const trouble = select.getConnectionTrouble(state);
  return trouble === 'unreachable' && !getIsAppCatalogV2(state) ? undefined : trouble;
}

/**
 * Whoever opens the page asks for the list. Without a box or a network that comes to nothing, and another box has another
 * list, so the page asks again.
 */
function useLateListing() {
  const deviceId = useSelector(select.getCurrentDeviceID);
  // Holds the id of the box rather than a plain yes, so that one comparison notices both a box
  // that comes back and a change to another box.
  const boxInReach = !useSelector(getTrouble) && deviceId;
  // Starts with the present value, so the first run of the effect asks for nothing. Opened offline
  // it holds false, and box A coming into reach then asks; going from A to B asks again.
  const asked = useRef(boxInReach);
  useEffect(() => {
    if (boxInReach && boxInReach !== asked.current) store.dispatch(appsActions.onGetAppCatalog());
    // A loss of reach is stored as well, or the same box would not count as new when it returns.
    asked.current = boxInReach;
  }, [boxInReach]);
}

/** What can be added to the box. The terms stand in its place until the person has agreed to them. */
export function AppsPage() {
  // Both hooks run before the return for the terms, to keep the hook order fixed. The list can
  // therefore be asked for while the terms are still showing.
  useImportList('apps');
  useLateListing();
  const areTermsDue = useSelector(select.getTermsOfServiceVisibility);
  const isInfoDue = useSelector(select.getSelectorIsSciInfoPopupShown);
  if (areTermsDue) return <TermsOfService />;

  return (
    <Page>
      <NavigationBar
        title={t('tabs-apps')}
        left={<IconButton name="close" accessibilityLabel={t('cancel')} testID="button-close" onPress={leave} />}
      />
      <Content />
      {isInfoDue && <SciInfoPopup />}
    </Page>
  );
}

function Content() {
  const { textClr } = useTheme();
  const { onGetAppCatalog } = useActions(appsActions);
  const trouble = useSelector(getTrouble);
  const apps = useSelector(select.getApps);
  const isLoaded = useSelector(select.getIsAppsListLoaded);
  const isRefreshing = useSelector(getIsAppsRefreshing);
  const hasFailed = useSelector(getHasAppsListingFailed);
  const promoted = useSelector(getPromotedApp);
  const canImport = useSelector(select.getIsLinuxDeviceType);

  // Trouble comes first and hides even a list that is already loaded.
  if (trouble) return trouble === 'offline' ? <Offline /> : <CannotConnectToDeviceScreen />;
  // A failure takes over the page only if no list was loaded before; a failed refresh leaves the
  // old one in view.
  if (hasFailed && !isLoaded) return <Failure onRetry={() => onGetAppCatalog()} />;
  // The cards and the import row wait for the first app, so they do not appear above an empty
  // page. The notice of an empty list waits until loading and refreshing are over, so it does not
  // flash by in between.
  return (
    <Scroller refreshing={isRefreshing} onRefresh={() => onGetAppCatalog()} contentContainerStyle={styles.column}>
      {apps.length > 0 && (
        <>
          {promoted && <PromotedApp app={promoted} onPress={() => openDetail(promoted)} />}
          <ServicesCard />
          {canImport && <ImportRow />}
          {apps.map((app) => (
            <AppsItemBlock key={idOf(app)} app={factsOf(app)} onPush={() => openDetail(app)} />
          ))}
        </>
      )}
      {apps.length === 0 && isLoaded && !isRefreshing && (
        <Label text={t('app-no-available-apps-yet')} style={[styles.empty, textClr.quaternary]} />
      )}
    </Scroller>
  );
}

/** Gives way to the list as soon as the next try begins. That may take some seconds, as tries keep a distance. */
function Failure({ onRetry }: { readonly onRetry: () => void }) {
  // Nothing here sets this back to false. It lasts until Content draws something else and this
  // component goes away.
  const [isRetrying, setIsRetrying] = useState(false);
  const retry = () => {
    setIsRetrying(true);
    onRetry();
  };
  return (
    <ListState
      errored
      loading={isRetrying}
      headerText={t('media-list.error-list-header')}
      bodyText={t('media-list.error-list-body')}
      onRefresh={retry}
    />
  );
}

function ImportRow() {
  const { onFBDisablePopupShown } = useActions(sci);
  const hasNews = useSelector(select.getSelectorShouldShowSciBreadcrumb);
  const hasList = !!useSelector(select.getCloudFilesystems);
  const open = () => {
    // Reported only while the dot is showing, so later visits to the imports dispatch nothing.
    if (hasNews) onFBDisablePopupShown();
    navToScene(sceneKeys.sci);
  };
  return (
    <AppsItemBlock
      app={{ name: t('sci.farrowind-row-title'), summary: t('sci.farrowind-row-description') }}
      picture={<ImportPicture isChecked={hasList} />}
      showBreadcrumb={hasNews}
      onPush={open}
    />
  );
}

/**
 * The column grows to the full height, which gives the automatic margins of the empty notice room
 * to centre it.
 */
const styles = StyleSheet.create({
  column: { ...styleAtoms.tabletLandscapeWidth, flexGrow: 1, paddingTop: space[2], paddingBottom: space[3] },
  empty: { marginVertical: 'auto', paddingHorizontal: space[3], textAlign: 'center' },
});
