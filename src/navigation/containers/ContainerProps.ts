import type { ReactNode } from 'react';
import type { Route } from '../router/route';

export interface ContainerProps {
  readonly route: Route;
  /** What each of the routes shows, in their order. */
  readonly children: readonly ReactNode[];
}
