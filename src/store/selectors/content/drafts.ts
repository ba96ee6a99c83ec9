/*
 * Gives the draft kept under a name; `DraftName` limits which names can be asked for.
 */
import type { RootState } from '../../state';
import type { DraftName } from '../../state/content/drafts';

export const getDraft = (state: RootState, name: DraftName) => state.drafts[name];
