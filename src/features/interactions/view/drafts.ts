// What a person has begun to write in the view.
import { useEffect, useRef, useState } from 'react';

export interface Drafts {
  /** With the stored description over which it was typed. */
  description?: { readonly text: string; readonly over: string };
  comment?: string;
  /** The comment that is being edited. */
  commentId?: string;
}

/** State that is also noted in `drafts`, where it outlives the view. */
export function useDraft<Name extends keyof Drafts>(drafts: Drafts | undefined, name: Name) {
  const [draft, setDraft] = useState<Drafts[Name] | undefined>(drafts?.[name]);
  useEffect(() => {
    if (drafts) Object.assign(drafts, { [name]: draft });
  }, [drafts, name, draft]);
  return [draft, setDraft] as const;
}

export interface DescriptionManner {
  readonly isTrimmed: boolean;
  /** The return key leaves the field, and adds no line. */
  readonly endsOnReturn: boolean;
  readonly isLockedWhenCollapsed: boolean;
  /** A new stored description replaces what has been typed. */
  readonly yieldsToStored: boolean;
}

export function useDescription(
  stored: string,
  onSet: (text: string) => void,
  { isTrimmed, yieldsToStored }: DescriptionManner,
  drafts?: Drafts,
) {
  const [edited, setEdited] = useDraft(drafts, 'description');
  if (yieldsToStored && edited && edited.over !== stored) setEdited(undefined);
  // One press can both leave the field and close the view, before the stored text has come back here.
  const known = useRef(stored);
  known.current = stored;
  return {
    value: edited?.text ?? stored,
    change: (text: string) => setEdited(text === stored ? undefined : { text, over: stored }),
    confirm() {
      if (!edited) return;
      const text = isTrimmed ? edited.text.trim() : edited.text;
      setEdited({ ...edited, text });
      if (text === known.current) return;
      known.current = text;
      onSet(text);
    },
  };
}
