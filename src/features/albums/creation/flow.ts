// The way from chosen pictures to a new album: its name, its cover, its description.

export interface Draft {
  readonly step: 'naming' | 'coverTip' | 'cover' | 'descriptionOffer' | 'describing' | 'sent' | 'cancelled';
  readonly name?: string;
  /** Without a pick the first picture is the cover. */
  readonly pickedId?: string;
  readonly description?: string;
}

export const NEW_DRAFT: Draft = { step: 'naming' };

export type Answer =
  | { readonly type: 'named'; readonly name: string }
  | { readonly type: 'picked'; readonly id: string }
  | { readonly type: 'described'; readonly description: string }
  | { readonly type: 'continued' | 'cancelled' };

export interface Circumstances {
  readonly itemCount: number;
  readonly hasDescriptions: boolean;
  readonly hasSeenTip: boolean;
}

/** The draft after an answer. One that does not belong to the step, such as a second tap, changes nothing. */
export function advance(draft: Draft, answer: Answer, circumstances: Circumstances): Draft {
  const { itemCount, hasDescriptions, hasSeenTip } = circumstances;
  const { step } = draft;
  if (step === 'sent' || step === 'cancelled') return draft;

  switch (answer.type) {
    case 'named': {
      if (step !== 'naming') return draft;
      if (hasDescriptions && itemCount === 1) return { name: answer.name, step: 'descriptionOffer' };
      return { name: answer.name, step: hasSeenTip ? 'cover' : 'coverTip' };
    }
    case 'picked':
      return step === 'cover' ? { ...draft, pickedId: answer.id } : draft;
    case 'continued': {
      if (step === 'coverTip') return { ...draft, step: 'cover' };
      if (step === 'cover') return { ...draft, step: hasDescriptions ? 'descriptionOffer' : 'sent' };
      return step === 'descriptionOffer' ? { ...draft, step: 'describing' } : draft;
    }
    case 'described': {
      const isAsked = step === 'descriptionOffer' || step === 'describing';
      return isAsked ? { ...draft, step: 'sent', description: answer.description } : draft;
    }
    case 'cancelled':
      return { ...draft, step: 'cancelled' };
  }
}

/** Without a network the draft neither leaves the choice of its cover nor is sent. */
export const needsNetwork = (from: Draft, to: Draft) =>
  to.step !== from.step && (to.step === 'sent' || (from.step === 'cover' && to.step !== 'cancelled'));
