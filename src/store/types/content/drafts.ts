/*
 * Builds the action types of drafts, so `TYPED` is 'DRAFTS_TYPED'.
 */
import { types } from '../types';

export const DRAFTS = types('DRAFTS', 'TYPED', 'SENT', 'ANSWERED', 'COMMENT_EDITED', 'COMMENT_REFUSED');
