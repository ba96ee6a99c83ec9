import { sceneKeys } from '@/config/sceneKeys';
import { getCurrentScene, navToScene } from '@/navigation/nav';
import { succeeded } from '@/store/requests/outcomes';
import type { DeviceRecord } from '@/store/state/box/devices';
import { latest } from '@/store/workflows/watch';

/** Someone who has just signed in goes on into the app when one of their boxes is theirs to use. */
export const watchForEveryDevicesRequest = latest(
  succeeded<DeviceRecord[]>({ path: 'devices' }),
  function* ({ payload }) {
    const hasBox = payload.some(({ attachedStatus }) => attachedStatus === 'APPROVED');
    if (hasBox && getCurrentScene() === sceneKeys.landing) navToScene(sceneKeys.activity);
  },
);
