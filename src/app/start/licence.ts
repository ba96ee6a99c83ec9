import { call } from 'typed-redux-saga';
import { EULA_VERSION } from '@/config/legal';
import { EULA_AGREEMENT } from '@/store/types/session';
import { latest } from '@/store/workflows/watch';
import { saveEULAAgreement } from '../storage/licence';

export const watchEULAAgreement = latest(EULA_AGREEMENT.EULA_AGREED, function* () {
  yield* call(saveEULAAgreement, EULA_VERSION);
});
