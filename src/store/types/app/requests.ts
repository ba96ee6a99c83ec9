/*
 * Builds the action types of a request's course, from 'REQUEST_STARTED' onwards.
 */
import { types } from '../types';

export const REQUEST = types('REQUEST', 'CANCELLED', 'ERRORED', 'PROGRESS', 'STARTED', 'SUCCEEDED');
