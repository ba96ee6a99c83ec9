import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { store } from './access';
import { drafts } from './actions/content/drafts';
import { getDraft } from './selectors/content/drafts';
import type { RootState } from './state';
import type { DraftName } from './state/content/drafts';

/**
 * Yields what is being written under the name, `type`, which changes it or, without a text, throws it away, and a way to read
 * it at this moment: a keyboard corrects the text by the press that sends it, before anything is drawn again.
 */
export function useDraft(name: DraftName) {
  const draft = useSelector((state: RootState) => getDraft(state, name));
  const type = useMemo(
    () => (text?: string, over?: string) => void store.dispatch(drafts.onType(name, text, over)),
    [name],
  );
  return [draft, type, () => getDraft(store.getState(), name)] as const;
}
