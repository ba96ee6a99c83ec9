/*
 * Stores the current licence version once somebody agrees, whatever version the action itself may
 * carry.
 */
import { call } from 'typed-redux-saga';
import { EULA_VERSION } from '@/config/legal';
import { saveEULAAgreement } from '@/storage/person';
import { EULA_AGREEMENT } from '@/store/types/app/agreements';
import { latest } from '@/store/workflows/watch';

export const watchEULAAgreement = latest(EULA_AGREEMENT.EULA_AGREED, function* () {
  yield* call(saveEULAAgreement, EULA_VERSION);
});
