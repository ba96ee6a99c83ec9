export { ACCEPT_JSON, ask, askRaw, BOTH_JSON, type Question, SEND_JSON } from './ask';
export { isRequestError, isStr, messageOf, requestError, statusOf, throwRequestError, timeoutWrapper } from './errors';
export type { Shape } from './fetchHandler';
export { fetchLogger } from './fetchLogger';
export { writeOrLook } from './lostAnswers';
export { headerOf, isSuccess, type RawResponse, type RequestOptions } from './send';
export { bearer, isTokenExpired } from './tokens';
export { encodeId, encodeUserId, isUrlValid, type Query, toQueryString, url } from './urls';
