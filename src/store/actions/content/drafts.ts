import type { Draft, DraftName } from '../../state/content/drafts';
import { DRAFTS } from '../../types/content/drafts';
import { action } from '../action';

export const drafts = {
  /** Without a text the draft is thrown away, and what waits behind it takes its place. `over` is what it changes. */
  onType: (name: DraftName, text?: string, over?: string) => action(DRAFTS.TYPED, { name, text, over }),
  onSend: (name: DraftName, text: string) => action(DRAFTS.SENT, { name, text }),
  onAnswer: (name: DraftName, text: string, isTaken: boolean) => action(DRAFTS.ANSWERED, { name, text, isTaken }),
  onEditComment: (name: DraftName, commentID: string, text: string) =>
    action(DRAFTS.COMMENT_EDITED, { name, commentID, text }),
  onRefuseComment: (name: DraftName, refused: Pick<Draft, 'text' | 'commentID' | 'twins'>) =>
    action(DRAFTS.COMMENT_REFUSED, { name, refused }),
};
