import { call } from 'typed-redux-saga';
import { EULA_VERSION } from '@/config/legal';
import { saveEULAAgreement } from '@/storage/person';
import { on, reducer } from '@/store/reducer';
import { type EulaState, eula as notAgreed } from '@/store/state/app/agreements';
import { EULA_AGREEMENT } from '@/store/types/app/agreements';
import { latest } from '@/store/workflows/watch';

export const eula = reducer<EulaState>(
  notAgreed,
  on(EULA_AGREEMENT.EULA_AGREED, (state, { payload }) => ({ ...state, EULAVersion: payload.EULAVersion })),
);

export const watchEULAAgreement = latest(EULA_AGREEMENT.EULA_AGREED, function* () {
  yield* call(saveEULAAgreement, EULA_VERSION);
});
