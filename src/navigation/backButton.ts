import { UI } from '@/store/types/app/ui';
import { throttled } from '@/store/workflows/watch';
import { pop } from './nav';

/** The phone's back button leaves the scene on show. */
export const watchAndroidBackButtonPressed = throttled(500, UI.ANDROID_BACK_BUTTON, function* () {
  pop();
});
