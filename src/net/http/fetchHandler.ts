// What a reply means: its body for the caller, or the actions that a known error stands for and the request error.
import { IS_CRH, IS_PVO } from '@/config/flags';
import { store } from '@/store/access';
import { type ActionRecord, action } from '@/store/actions/action';
import { session } from '@/store/actions/app/session';
import { SESSION } from '@/store/types/app/session';
import { ENTER_DEVICE_CODE, ONBOARDING } from '@/store/types/box/onboarding';
import { either, number, partial, text } from '../readers';
import { isForBox } from '../routes';
import { RefusedByPage, requestError } from './errors';
import { getNewProxyUrl, isForAnotherBox } from './relay';
import { headerOf, isRead, isSuccess, JSON_TYPE, NO_JSON, type RawResponse, type Request } from './send';

/** Takes the result out of a good reply, or makes nothing of one that is not what was asked for. Any `Reader` is one. */
export type Shape<Body> = (body: unknown, reply: RawResponse) => Body | undefined;

const errorBody = partial({
  error: either(partial({ label: text, message: text }), (value) => ({ label: text(value), message: undefined })),
  error_description: text,
  key: text,
  stepProgress: number,
});

const only = (...types: readonly string[]) => types.map((type) => action(type));

/** The actions that an error reply stands for; none when the app knows no meaning of it. */
function meaningOf({ status, body }: RawResponse): readonly ActionRecord[] {
  const { error, error_description: description, key, stepProgress = null } = errorBody(body) ?? {};
  const { label, message } = error ?? {};
  const tellsOfBox = IS_CRH || IS_PVO;
  const meanings: readonly (readonly [status: number, fits: boolean | undefined, readonly ActionRecord[]])[] = [
    [400, label === 'INVALID_SECURITY_CODE', only(ENTER_DEVICE_CODE.SECURITY_CODE_INVALID_ERROR)],
    [400, description === 'PasswordHistoryError', only(SESSION.PASSWORD_HISTORY)],
    [400, description === 'PasswordDictionaryError', only(SESSION.PASSWORD_DICTIONARY_ERROR)],
    [
      400,
      label === 'BAD_REQUEST' && message?.includes('invitation only'),
      only(ONBOARDING.DEVICE_ONBOARDED_BY_ANOTHER_USER),
    ],
    [404, label === 'DEVICE_NOT_FOUND', only(ENTER_DEVICE_CODE.SECURITY_CODE_INVALID_ERROR)],
    [409, label === 'CONFLICT' && message === 'User already attached', only(ENTER_DEVICE_CODE.USER_ALREADY_ATTACHED)],
    [500, tellsOfBox && label === 'DEVICE_OFFLINE', only(ENTER_DEVICE_CODE.DEVICE_OFFLINE)],
    [500, tellsOfBox && label === 'UNKNOWN', only(ENTER_DEVICE_CODE.UNKNOWN_ERROR)],
    [503, key === 'migrating', [session.onDeviceMigratingError({ stepProgress })]],
    [503, key === 'recovering', only(SESSION.DB_RECOVERY_ERROR)],
    [504, tellsOfBox && label === 'DEVICE_OFFLINE', only(ENTER_DEVICE_CODE.DEVICE_OFFLINE)],
  ];
  return meanings.find(([of, fits]) => of === status && fits)?.[2] ?? [];
}

const isPage = (reply: RawResponse) => headerOf(reply, 'content-type').startsWith('text/html');

/** A read without a whole body must not pass for an empty list. A write has happened, whatever became of its body. */
function isUsable(reply: RawResponse, { options, contentType }: Request): boolean {
  const { body, status } = reply;
  if (contentType !== JSON_TYPE) return typeof body === 'string';
  if (status === 204 || (body !== NO_JSON && typeof body === 'object' && body !== null)) return true;
  if (isRead(options)) return false;
  // A box sends no web pages, so this one is from whatever else has its address on this network.
  return !isPage(reply) || !isForBox(options.operation);
}

function resultOf<Body>(reply: RawResponse, request: Request, shape?: Shape<Body>): Body {
  if (isUsable(reply, request)) {
    const result = shape ? shape(reply.body, reply) : (reply.body as Body);
    if (result !== undefined) return result;
  }
  throw requestError(undefined, reply.status);
}

export async function fetchHandler<Body>(reply: RawResponse, request: Request, shape?: Shape<Body>): Promise<Body> {
  if (isSuccess(reply.status)) return resultOf(reply, request, shape);

  const meaning = meaningOf(reply);
  const isInTrouble = reply.status === 500 || reply.status === 503;
  // That another box is migrating, recovering or off says nothing about the selected one.
  const isOfAnotherBox = isInTrouble && isForAnotherBox(request);
  if (!isOfAnotherBox) for (const told of meaning) store.dispatch(told);
  const mayHaveMoved = isInTrouble && !isOfAnotherBox && meaning.length === 0;
  const retried = mayHaveMoved && (await getNewProxyUrl(request));
  if (retried) return resultOf(retried, request, shape);
  const refusal = requestError(reply.body, reply.status);
  throw isPage(reply) ? new RefusedByPage(refusal.message) : refusal;
}
