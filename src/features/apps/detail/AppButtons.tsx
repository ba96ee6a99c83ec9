/*
 * Picks the buttons an app's page offers and turns a press into a store action. Offers reads the
 * facts of the record and returns at the first case that holds: an app kept outside, work in
 * progress, one that can be installed, and last an installed one. Install, configure and uninstall
 * go through whenOnline and then changeApp, which looks at the connection to the box, while
 * opening an outside site passes by both. The promoted card of the apps page calls changeApp too.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '@/components/button/Button';
import { Icon } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { showCannotConnectAlert } from '@/components/prompts/deviceAlerts';
import { whenOnline } from '@/components/prompts/showAlert';
import { SmallLabel } from '@/components/text/Label';
import { LiveRegion } from '@/components/text/LiveRegion';
import { colors } from '@/components/theme/colors';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { APPS_FLAGS, APPS_FLAGS_V2 } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { error } from '@/store/actions/app/diagnostics';
import { appsActions, appsActionsV2 } from '@/store/actions/box/deviceApps';
import { getAppConfigureButtonDisabled, getAppConfigureSpinner, getConnectionTrouble } from '@/store/selectors';
import type { AppRecord } from '@/store/state/box/deviceApps';
import { factsOf, INSUFFICIENT_STORAGE, isCloudApp } from '../records';

/**
 * The two catalogues have separate action creators and ids: appId for a cloud app, id for the
 * other. The flag is typed as a key of APPS_FLAGS while callers pass values such as
 * APPS_FLAGS.INSTALL, so those values must stay equal to key names.
 */
const actionOn = (app: AppRecord, flag: keyof typeof APPS_FLAGS) =>
  isCloudApp(app) ? appsActions.onActionApp(app.appId, flag) : appsActionsV2.onActionAppV2(app.id, flag);

/** The page stays open when the box goes, and those of an older box open without it. */
export function changeApp(app: AppRecord, flag: keyof typeof APPS_FLAGS) {
  // The state is read from the store at the press and not through a hook, so this works outside a
  // component and sees the connection as it is then. In trouble the alert is all that happens, and
  // no action is sent.
  if (getConnectionTrouble(store.getState())) showCannotConnectAlert();
  else store.dispatch(actionOn(app, flag));
}

function openSite(app: AppRecord) {
  // Without a site the press only reports an error and opens nothing. The button is still drawn in
  // that case, but without its icon.
  if (!factsOf(app).site) store.dispatch(error.onCatch('Received empty external link back from cloud.'));
  else if (isCloudApp(app)) store.dispatch(actionOn(app, APPS_FLAGS.OPEN_LAUNCH_URL));
  else store.dispatch(appsActionsV2.onActionAppV2(app.id, APPS_FLAGS_V2.OPEN_EXTERNAL_URL));
}

/** What can be done with an app as it stands. */
export const AppButtons = ({ app }: { readonly app: AppRecord }) => (
  <View style={styles.buttons}>
    <Offers app={app} />
  </View>
);

/**
 * The order of the returns matters. An outside app shows its site button even if it has progress,
 * and progress hides install and uninstall alike.
 */
function Offers({ app }: { readonly app: AppRecord }) {
  const { textClr, borderClr } = useTheme();
  const isChecking = useSelector(getAppConfigureSpinner);
  const isUnavailable = useSelector(getAppConfigureButtonDisabled);
  const { isOutside, site, progress, canBeEnabled, lastError } = factsOf(app);
  const ink = IS_ULO ? textClr.theme.color : colors.white;
  // Calling press with a flag gives the handler, so the flag and the app are those of this render,
  // while changeApp checks the box only once it runs.
  const press = (flag: keyof typeof APPS_FLAGS) => () =>
    whenOnline(() => changeApp(app, flag), 'offline-alert-app-services');

  if (isOutside) {
    return (
      <AppButton label={t('services-open-site')} testID="services-open-site" onPress={() => openSite(app)}>
        {!!site && <Icon name="open-page" size={18} color={ink} />}
      </AppButton>
    );
  }
  // The progress text becomes the label of a disabled button. As no other button is drawn
  // meanwhile, a second request for the app cannot start from here.
  if (progress)
    return <AppButton disabled label={upperCase(progress)} testID="button-progress-app" onPress={() => {}} />;
  // An error of the last try stands below the install button. INSUFFICIENT_STORAGE is left out
  // because the detail page raises an alert for it, and it would otherwise be told twice.
  if (canBeEnabled) {
    return (
      <>
        <AppButton label={t('app-install')} testID="button-to-install-app" onPress={press(APPS_FLAGS.INSTALL)} />
        {!!lastError && lastError !== INSUFFICIENT_STORAGE && (
          <LiveRegion role="alert" text={lastError}>
            <SmallLabel text={lastError} style={[styles.error, textClr.error]} />
          </LiveRegion>
        )}
      </>
    );
  }
  // Only the configure button waits for the check; uninstalling stays possible when the app's own
  // page cannot be reached. The spinner is placed absolutely, so the label does not move when it
  // appears.
  return (
    <>
      <AppButton
        label={t('app-configure')}
        testID="button-to-configure-app"
        disabled={isChecking || isUnavailable}
        disabledStyles={styles.waiting}
        onPress={press(APPS_FLAGS.OPEN_CONFIG_URL)}
      >
        {isChecking && <Spinner size="small" color={ink} style={styles.spinner} />}
      </AppButton>
      <AppButton
        primary={false}
        label={t('app-uninstall')}
        testID="button-to-uninstall-app"
        onPress={press(APPS_FLAGS.DELETE)}
        style={[styles.bordered, borderClr.quaternary]}
      />
    </>
  );
}

type AppButtonProps = Omit<ComponentProps<typeof Button>, 'text' | 'accessibilityLabel'> & { readonly label: string };

/**
 * The spoken label keeps its normal case while the visible text is in capitals. The style is taken
 * out of the props before they are spread, or a caller's style would replace the full width and
 * touch height instead of adding to them.
 */
const AppButton = ({ label, style, ...props }: AppButtonProps) => (
  <Button smallButton text={upperCase(label)} accessibilityLabel={label} style={[styles.button, style]} {...props} />
);

const styles = StyleSheet.create({
  buttons: { gap: space[1], width: isTablet ? 200 : '100%' },
  button: { width: '100%', minHeight: MIN_TOUCH_SIZE },
  bordered: { borderWidth: 1 },
  waiting: { opacity: 0.3 },
  spinner: { position: 'absolute', right: 12 },
  error: { textAlign: 'center' },
});
