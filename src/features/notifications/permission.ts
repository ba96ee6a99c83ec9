import dayjs from 'dayjs';
import { call, put, select } from 'typed-redux-saga';
import { goToSettings } from '@/components/prompts/permissionSteps';
import { showAlert } from '@/components/prompts/showAlert';
import { isAndroidSdk33OrAbove } from '@/config/checks';
import { DEFAULT_PHYSICAL_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { permissions } from '@/platform/permissions';
import { push } from '@/platform/push';
import { store } from '@/store/access';
import { session } from '@/store/actions/app/session';
import { getNotificationPermissionShownDate } from '@/store/selectors';
import type { RootState } from '@/store/state';

const DAYS_BETWEEN_QUESTIONS = 30;

const showAndroidNotificationAlert = () =>
  new Promise<void>((done) =>
    showAlert({
      title: t('notification-access-needed'),
      message: t('notification-access-needed-messaging', { productName: DEFAULT_PHYSICAL_DEVICE_NAME }),
      approveLabel: t('go-to-settings'),
      action() {
        goToSettings();
        done();
      },
      cancelAction: done,
      actionDismiss: done,
      actionDropped: done,
    }),
  );

export async function requestNotifications() {
  const answer = await permissions.request('notification');
  // Unless the refusal is noted, the phone would be asked again, and the way to its settings never offered.
  if (answer !== 'authorized') await permissions.record('notification', 'denied');
}

async function checkNotificationPermission() {
  const status = await permissions.check('notification');
  if (status === 'denied') await showAndroidNotificationAlert();
  if (status === 'undetermined') await requestNotifications();
}

/** From today on the person is left alone for a while. */
export const noteQuestion = () =>
  session.onUpdateNotificationPermissionShownDate({ date: dayjs().format('YYYY-MM-DD') });

function isQuestionDue(state: RootState) {
  const asked = getNotificationPermissionShownDate(state);
  return !asked || dayjs().isAfter(dayjs(asked).add(DAYS_BETWEEN_QUESTIONS, 'day'));
}

/** Whoever has refused would be offered the phone's settings at each start. The first one has asked them just before. */
export function askOnIPhone(): Promise<boolean> {
  const state = store.getState();
  const isDue = isQuestionDue(state);
  if (isDue) store.dispatch(noteQuestion());
  return push.requestPermission(isDue && !!getNotificationPermissionShownDate(state));
}

/** Android 13 and later show notifications only when allowed to. Ends when the person has answered, and never fails. */
export function* askForNotifications() {
  if (!isAndroidSdk33OrAbove) return;
  if (!(yield* select(isQuestionDue))) return;
  yield* put(noteQuestion());
  yield* call(() => checkNotificationPermission().catch(() => {}));
}
