import { path } from './path';

export const getOnGoingRequests = path('requests', 'onGoing');
export const getErroredRequests = path('requests', 'errored');
