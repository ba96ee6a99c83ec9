import { useState } from 'react';
import { store } from '@/store/access';
import { drafts } from '@/store/actions/content/drafts';
import type { Draft } from '@/store/state/content/drafts';
import { useDraft } from '@/store/useDraft';

export interface DescriptionManner {
  readonly isTrimmed: boolean;
  /** The return key leaves the field, and adds no line. */
  readonly endsOnReturn: boolean;
  readonly isLockedWhenCollapsed: boolean;
}

/** The description of an item as it stands in its field, and its changes. */
export function useDescription(
  itemId: string,
  stored: string,
  onSet: (text: string) => void,
  { isTrimmed }: Pick<DescriptionManner, 'isTrimmed'>,
) {
  const name = `description ${itemId}` as const;
  const [draft, type, getLatest] = useDraft(name);
  const [writingOf, setWritingOf] = useState<string>();
  /** What was begun earlier gives way to what has been written on another phone since. */
  function isOutdated({ over, sent, everSent = [] }: Draft) {
    const isInUse = writingOf === itemId || sent !== undefined;
    const isOthersText = stored !== over && !everSent.includes(stored);
    return !isInUse && over !== undefined && isOthersText;
  }
  /** While another text is on its way, the stored one is a change too. */
  const isUnchanged = (text: string, sent?: string) => text === stored && sent === undefined;
  return {
    value: draft && !isOutdated(draft) ? draft.text : stored,
    change(text: string) {
      setWritingOf(itemId);
      type(isUnchanged(text, draft?.sent) ? undefined : text, stored);
    },
    confirm() {
      // One press can both leave the field and close the view.
      const latest = getLatest();
      const text = isTrimmed ? latest?.text.trim() : latest?.text;
      if (!latest || text === undefined || text === latest.sent || isOutdated(latest)) return;
      if (isUnchanged(text, latest.sent)) return type();
      store.dispatch(drafts.onSend(name, text));
      onSet(text);
    },
  };
}
