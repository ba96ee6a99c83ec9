/*
 * In a browser the request only goes to reportToPhone, as a review requested.
 */
import { reportToPhone } from '../simulatedPhone';
import type { RequestReview } from './types';

export const requestReview: RequestReview = async () => reportToPhone('review', 'requested');
