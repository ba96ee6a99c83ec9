import { Component, type ReactNode } from 'react';
import { store } from '@/store/access';
import { error } from '@/store/actions/app/diagnostics';

interface BoundaryProps {
  readonly children: ReactNode;
  /** What they show. Another one is drawn anew. */
  readonly subject?: unknown;
  /** Takes the place of what has failed, which else stays empty. */
  readonly otherwise?: (retry: () => void) => ReactNode;
}

interface BoundaryState {
  readonly hasFailed: boolean;
  readonly subject?: unknown;
}

/** A record that cannot be drawn fails again with each look at its list, and each report is a call to the collector. */
const reported = new Set<string>();

/**
 * Holds what is thrown while its children are drawn, as by a record of a kind that nobody expected. Without one the whole
 * app would be gone from the screen, and a phone would end it.
 */
export class Boundary extends Component<BoundaryProps, BoundaryState> {
  static getDerivedStateFromError = () => ({ hasFailed: true });
  static getDerivedStateFromProps = ({ subject }: BoundaryProps, state: BoundaryState) =>
    subject === state.subject ? null : { hasFailed: false, subject };

  override state: BoundaryState = { hasFailed: false };
  private readonly retry = () => this.setState({ hasFailed: false });

  override componentDidCatch(caught: unknown) {
    if (reported.has(String(caught))) return;
    reported.add(String(caught));
    store.dispatch(error.onCatch(caught));
  }

  override render() {
    return this.state.hasFailed ? this.props.otherwise?.(this.retry) : this.props.children;
  }
}
