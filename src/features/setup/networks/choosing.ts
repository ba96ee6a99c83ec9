// Where the choice of a network stands. The first set-up and the change of an installed box both pass through it.
import type { ZephAccessPoint } from '../link/formats';
import type { SecurityLevel } from './OtherNetwork';

type ChoosingStep = 'networks' | 'password' | 'otherNetwork' | 'joining';

/** The network that the person has picked or typed. Its password stays in the form. */
export interface Choice {
  readonly name: string;
  /** Only of one that was typed. */
  readonly security?: SecurityLevel;
  readonly isSent?: boolean;
}

/** `Step` are the further steps of the flow that holds it. */
export interface Choosing<Step extends string = string> {
  readonly step: Step | ChoosingStep;
  /** None while they are being read. */
  readonly networks?: readonly ZephAccessPoint[];
  readonly choice: Choice;
  readonly isReconnecting: boolean;
}

export type ChoosingEvent =
  | { readonly type: 'listingStarted' | 'formClosed' | 'returned' | 'heard' }
  | { readonly type: 'listed'; readonly networks: readonly ZephAccessPoint[] }
  | { readonly type: 'networkChosen' | 'sent'; readonly choice: Choice }
  | { readonly type: 'refused'; readonly isWrongPassword: boolean };

export const NOTHING_CHOSEN = { choice: { name: '' }, isReconnecting: false };

/** The list shows, or a form that was opened from it. */
export const isChoosing = ({ step, choice }: Choosing) =>
  step === 'networks' || ((step === 'password' || step === 'otherNetwork') && !choice.isSent);

const formOf = ({ security }: Choice) => (security === undefined ? 'password' : 'otherNetwork');

/** What an event changes. */
export function choose({ choice }: Choosing, event: ChoosingEvent): Partial<Choosing<never>> {
  switch (event.type) {
    case 'listingStarted':
      return { step: 'networks', networks: undefined };
    case 'listed':
      return { networks: event.networks };
    case 'networkChosen':
      return { step: formOf(event.choice), choice: event.choice };
    case 'formClosed':
      return { step: 'networks' };
    case 'sent':
      return { step: 'joining', choice: { ...event.choice, isSent: true }, isReconnecting: false };
    case 'returned':
    case 'heard':
      return { isReconnecting: event.type === 'returned' };
    case 'refused':
      return { step: event.isWrongPassword ? formOf(choice) : 'networks' };
  }
}
