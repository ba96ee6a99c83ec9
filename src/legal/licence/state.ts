import { on, reducer } from '@/store/reducer';
import { type EulaState, eula as notAgreed } from '@/store/state/app/agreements';
import { EULA_AGREEMENT } from '@/store/types/app/agreements';

export const eula = reducer<EulaState>(
  notAgreed,
  on(EULA_AGREEMENT.EULA_AGREED, (state, { payload }) => ({ ...state, EULAVersion: payload.EULAVersion })),
);
