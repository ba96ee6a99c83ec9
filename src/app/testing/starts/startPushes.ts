// For tests: the app of a phone that is registered for notifications.
import { type Setting, startApp } from '../startApp';

const UNTIL_IDS = 5000;
/** From a tap to the view that it opens. */
const UNTIL_OPEN = 900;

export async function startPushes(setting: Setting = {}) {
  const app = await startApp({ edition: 'ulo', photos: 6, ...setting });
  // Without screens nobody asks the push service for the ids.
  if (setting.screens) await app.advance(UNTIL_IDS);
  else await app.dispatch(app.actions.onesignal.onIdsAvailable({ userId: 'subscription', pushToken: 'token' }));

  const deviceId = app.box.world.box.id;
  let count = 0;
  const payloadOf = (eventType: string, data?: object) => ({
    notificationID: `push ${++count}`,
    body: 'Its text',
    additionalData: { eventType, deviceId, ...data },
  });
  const { notifications } = app.actions;
  const arrival = (eventType: string, data?: object) =>
    notifications.onPushNotificationsReceived(payloadOf(eventType, data));

  return {
    app,
    deviceId,
    arrival,
    /** As the app hears of it once its pauses are over. */
    async tap(eventType: string, data?: object) {
      await app.dispatch(notifications.onMessageRead({ payload: payloadOf(eventType, data) }));
      await app.advance(UNTIL_OPEN);
    },
    /** Through the push service, which takes screens. */
    async tapNewest() {
      await app.controls.tapNotification({ isAppInFocus: true });
      await app.advance(UNTIL_OPEN);
    },
  };
}
