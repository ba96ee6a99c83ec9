// The way from chosen pictures to a new album: its name, its cover, its description.

type Step = 'naming' | 'coverTip' | 'cover' | 'descriptionOffer' | 'describing' | 'sent' | 'cancelled';

export interface Draft {
  readonly step: Step;
  readonly name?: string;
  /** Without a pick the first picture is the cover. */
  readonly pickedId?: string;
  readonly description?: string;
}

export const NEW_DRAFT: Draft = { step: 'naming' };

export type Answer =
  | { readonly type: 'named'; readonly name: string }
  | { readonly type: 'picked'; readonly pickedId: string }
  | { readonly type: 'described'; readonly description: string }
  | { readonly type: 'continued' | 'cancelled' };

export interface Circumstances {
  readonly itemCount: number;
  readonly hasDescriptions: boolean;
  readonly hasSeenTip: boolean;
}

type Ways = Partial<Record<Answer['type'], Step>>;

/** For each step, where its answers lead. */
function waysOf({ itemCount, hasDescriptions, hasSeenTip }: Circumstances): Record<Step, Ways> {
  const cancelled = 'cancelled';
  const toCover = hasSeenTip ? 'cover' : 'coverTip';
  return {
    naming: { named: hasDescriptions && itemCount === 1 ? 'descriptionOffer' : toCover, cancelled },
    coverTip: { continued: 'cover', cancelled },
    cover: { picked: 'cover', continued: hasDescriptions ? 'descriptionOffer' : 'sent', cancelled },
    descriptionOffer: { continued: 'describing', described: 'sent', cancelled },
    describing: { described: 'sent', cancelled },
    sent: {},
    cancelled: {},
  };
}

/** The draft after an answer. One that does not belong to the step, such as a second tap, changes nothing. */
export function advance(draft: Draft, { type, ...content }: Answer, circumstances: Circumstances): Draft {
  const step = waysOf(circumstances)[draft.step][type];
  return step ? { ...draft, ...content, step } : draft;
}

/** Without a network the draft neither leaves the choice of its cover nor is sent. */
export const needsNetwork = (from: Draft, to: Draft) =>
  to.step !== from.step && (to.step === 'sent' || (from.step === 'cover' && to.step !== 'cancelled'));
