// The two times from which the rating question counts. They are the phone's and not a person's, and are never removed.
import { APP_RATING_SERVICE_KEY } from '@/config/constants';
import { keyValue } from '@/platform/key-value';
import { inTurn } from './inTurn';

function storedTime(key: string) {
  const read = async (): Promise<unknown> => JSON.parse((await keyValue.get(key)) ?? 'null') ?? undefined;
  return {
    /** What cannot be read counts as absent. */
    get: () => inTurn(key, read).catch(() => undefined),
    setToNow: () => inTurn(key, () => keyValue.set(key, JSON.stringify(Date.now()))),
  };
}

const firstLaunch = storedTime(APP_RATING_SERVICE_KEY.FIRST_LAUNCH_DATE);
const promptShown = storedTime(APP_RATING_SERVICE_KEY.PROMPT_SHOWN);

export const getAppFirstLaunch = firstLaunch.get;
export const setAppFirstLaunch = firstLaunch.setToNow;
export const getAppRatingPromptShown = promptShown.get;
export const setAppRatingPromptShown = promptShown.setToNow;
