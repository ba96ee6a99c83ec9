export { ACCEPT_JSON, ask, askRaw, BOTH_JSON, type Question, SEND_JSON } from './ask';
export { messageOf, statusOf, throwRequestError, timeoutWrapper } from './errors';
export { holdWrites, readElsewhere } from './following';
export { hasTimedOut, isGone, sendDeletion, writeOrLook } from './lostAnswers';
export { headerOf, isSuccess, type RawResponse, type RequestOptions } from './send';
export { bearer, isTokenExpired } from './tokens';
export { encodeId, encodeText, encodeUserId, type Query, toQueryString, url } from './urls';
