/*
 * Asks for a rating through expo-store-review, and resolves without asking where that is
 * unavailable.
 */
import { requestReview as ask, isAvailableAsync } from 'expo-store-review';
import type { RequestReview } from './types';

export const requestReview: RequestReview = async () => {
  if (await isAvailableAsync()) await ask();
};
