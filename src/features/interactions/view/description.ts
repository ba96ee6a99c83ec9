import { store } from '@/store/access';
import { drafts } from '@/store/actions/content/drafts';
import { getDraft } from '@/store/selectors';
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
  const [draft, type] = useDraft(name);
  /** While another text is on its way, the stored one is a change too. */
  const isUnchanged = (text: string, sent?: string) => text === stored && sent === undefined;
  return {
    value: draft?.text ?? stored,
    change: (text: string) => type(isUnchanged(text, draft?.sent) ? undefined : text),
    confirm() {
      // One press can both leave the field and close the view, before this is drawn again.
      const latest = getDraft(store.getState(), name);
      const text = isTrimmed ? latest?.text.trim() : latest?.text;
      if (text === undefined || text === latest?.sent) return;
      if (isUnchanged(text, latest?.sent)) return type();
      store.dispatch(drafts.onSend(name, text));
      onSet(text);
    },
  };
}
