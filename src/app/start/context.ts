import { on, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import { context as initial, type ServiceUrls } from '@/store/state/app/configuration';
import { SESSION } from '@/store/types/app/session';

/** The addresses of the cloud services. A failed fetch leaves the last good map in force. */
export const context = reducer<ServiceUrls>(
  initial,
  on(succeeded<ServiceUrls>({ activity: SESSION.SERVICES }), (_, { payload }) => payload),
);
