/*
 * Wraps any caught value, with optional context, in one action.
 */
import { ERROR } from '../types/session';
import { action } from './action';

export const error = {
  onCatch: (caught: unknown, context?: unknown) => action(ERROR.CAUGHT, caught, context),
};
