import { on, reducer } from '@/store/reducer';
import { type EolState, eol as initial } from '@/store/state/app/configuration';
import { EOL } from '@/store/types/app/configuration';
import { REHYDRATE } from '@/store/types/app/session';

/** The end of the product's life, as far as the maker has announced it. */
export const eol = reducer<EolState>(
  initial,
  // Only an end that is in force covers the app from its start on.
  on(REHYDRATE.DONE, (state) => ({ ...state, showEolPopUp: !!state.isEndOfSupport })),
  on(EOL.SHOW, (state) => ({ ...state, showEolPopUp: true })),
  on(EOL.HIDE, (state) => ({ ...state, showEolPopUp: false })),
  on(EOL.SET_CONFIG, (state, { payload: { eolCard, eolPopUp, isEndOfSupport, showEndOfLife } }) => ({
    ...state,
    eolCard,
    eolPopUp,
    isEndOfSupport,
    showEndOfLife,
    // An end that was taken back takes its notice along. One that was opened from the card stays.
    showEolPopUp: state.showEolPopUp && (!!isEndOfSupport || !state.isEndOfSupport),
  })),
  on(EOL.SET_PIP_STATUS, (state, { payload: { eolPipStatus } }) => ({ ...state, eolPipStatus })),
);
