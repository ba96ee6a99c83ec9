import { APPS_FLAGS, APPS_FLAGS_V2 } from '@/config/constants';
import { t } from '@/i18n/t';
import { on, record, reducer } from '@/store/reducer';
import { errored, succeeded } from '@/store/requests/outcomes';
import {
  type AppRecord,
  type AppsState,
  type CloudAppRecord,
  type DeviceAppRecord,
  apps as initial,
} from '@/store/state/box/deviceApps';
import { REHYDRATE } from '@/store/types/app/session';
import { APPS, APPS_V2 } from '@/store/types/box/deviceApps';
import { idOf, isCloudApp } from './records';

const { INSTALLED, INSTALLING } = APPS_FLAGS_V2;

type List = AppsState['listedApps'];

const changed = (list: List, id: string | undefined, change: (app: AppRecord) => AppRecord): List =>
  list.map((app) => (idOf(app) === id ? change(app) : app));

const atRest = ({ progress: _, ...app }: AppRecord): AppRecord => app;

function started(app: AppRecord, flag: string): AppRecord {
  if (flag === APPS_FLAGS.INSTALL) return { ...app, progress: t('app-installing') };
  return flag === APPS_FLAGS.DELETE ? { ...app, progress: t('app-uninstalling') } : app;
}

const offering = (action: CloudAppRecord['action']) => (app: AppRecord) => ({ ...atRest(app), action });

/** The report alone decides, because a listing may have changed the record while the box was at work. */
function completed(app: AppRecord, flag: unknown): AppRecord {
  if (!isCloudApp(app)) return app;
  if (flag === INSTALLING) return { ...app, action: undefined, progress: app.progress ?? t('app-installing') };
  return offering(flag === INSTALLED ? APPS_FLAGS.DELETE : APPS_FLAGS.INSTALL)(app);
}

const listed = succeeded<List>({ activity: APPS.LISTED });

const listedApps = reducer(
  initial.listedApps,
  on(listed, (_, { payload }) => payload),
  on([APPS.ACTION_STARTED, APPS_V2.ACTION_STARTED], (list, { payload, meta }) =>
    changed(list, payload, (app) => started(app, meta)),
  ),
  on(succeeded({ activity: APPS.ACTION_COMPLETED }), (list, { meta }) =>
    changed(list, meta.path, (app) => completed(app, meta.flag)),
  ),
  on(errored({ activity: APPS.ACTION_COMPLETED }), (list, { meta }) =>
    changed(list, meta.path, offering(meta.flag === INSTALLING ? APPS_FLAGS.INSTALL : APPS_FLAGS.DELETE)),
  ),
  on(succeeded<DeviceAppRecord>({ activity: APPS_V2.WAITING_PROGRESS_STATE }), (list, { payload, meta }) =>
    changed(list, meta.path, () => payload),
  ),
  on(errored({ activity: APPS_V2.APP_STATE_COMPLETED }), (list, { meta }) => changed(list, meta.path, atRest)),
);

const unfolded = (toggle: typeof APPS.DESCRIPTION_TOGGLED | typeof APPS.RELEASE_NOTES_TOGGLED) =>
  reducer<boolean>(
    false,
    on(toggle, (_, { payload }) => payload),
    on(APPS.SELECT_APP_DETAIL, () => false),
  );

export const apps = record<AppsState>({
  description: unfolded(APPS.DESCRIPTION_TOGGLED),
  isListLoaded: reducer(
    initial.isListLoaded,
    on(listed, () => true),
  ),
  listedApps,
  releaseNotes: unfolded(APPS.RELEASE_NOTES_TOGGLED),
  selectApp: reducer(
    initial.selectApp,
    on(APPS.SELECT_APP_DETAIL, (_, { payload }) => idOf(payload)),
  ),
  selectedAppConfigureSpinner: reducer(
    initial.selectedAppConfigureSpinner,
    on([APPS.APP_CONFIGURE_CHECK_IN_PROGRESS, APPS_V2.CHECK_CONFIG_URL_IN_PROGRESS], (check, { payload }) => ({
      ...check,
      showSpinner: payload.status,
    })),
    on(APPS.APP_CONFIGURE_ERRORED, (check, { payload }) => ({
      ...check,
      buttonDisabled: true,
      requestErrored: payload,
    })),
    on([REHYDRATE.DONE, APPS.APP_CONFIGURE_CLEAR_STATE], () => initial.selectedAppConfigureSpinner),
  ),
});
