import { useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { store } from '@/store/access';
import { drafts } from '@/store/actions/content/drafts';
import type { ShownComment } from '@/store/state/content/interactions';
import { useDraft } from '@/store/useDraft';

/** What is being written to an item: a new comment, or a change to one that is there. */
export function useCommentDraft(itemKey: string) {
  const name = `comment ${itemKey}` as const;
  const [draft, type, getLatest] = useDraft(name);
  const throwAway: () => void = type;

  /** The comment whose change was half written when the view was last left. */
  const leftEdit = useRef('');
  /** Nobody knows of an edit that was given up earlier, and the next comment would take the place of the old one. */
  const endGivenUpEdit = useEffectEvent(() => {
    const begun = getLatest();
    if (begun?.commentID && (begun.text === begun.over || !begun.text.trim())) throwAway();
    leftEdit.current = getLatest()?.commentID ?? '';
  });
  useEffect(() => endGivenUpEdit(), []);

  /** Who deletes what was left there begins a new comment: the empty field asks for one. */
  function change(typed: string) {
    const latest = getLatest();
    type(!typed && latest?.commentID === leftEdit.current ? undefined : typed, latest?.over);
  }

  const edit = useCallback(
    ({ id, text }: ShownComment) => {
      leftEdit.current = '';
      if (id) store.dispatch(drafts.onEditComment(name, id, text));
    },
    [name],
  );

  return { text: draft?.text ?? '', editedId: draft?.commentID, getLatest, change, edit, throwAway };
}
