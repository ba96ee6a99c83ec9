import { on, reducer } from '@/store/reducer';
import { type EolState, eol as initial } from '@/store/state/app/configuration';
import { EOL } from '@/store/types/app/configuration';

/** The end of the product's life, as far as the maker has announced it. */
export const eol = reducer<EolState>(
  initial,
  on(EOL.SHOW, (state) => ({ ...state, showEolPopUp: true })),
  on(EOL.HIDE, (state) => ({ ...state, showEolPopUp: false })),
  on(EOL.SET_CONFIG, (state, { payload: { eolCard, eolPopUp, isEndOfSupport, showEndOfLife } }) => ({
    ...state,
    eolCard,
    eolPopUp,
    isEndOfSupport,
    showEndOfLife,
  })),
  on(EOL.SET_PIP_STATUS, (state, { payload: { eolPipStatus } }) => ({ ...state, eolPipStatus })),
);
