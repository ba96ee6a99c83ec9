import { extendUserWithFullName, sortContacts } from '@/store/people/names';
import { on, reducer } from '@/store/reducer';
import { succeeded } from '@/store/requests/outcomes';
import type { UserRecord } from '@/store/state/app/users';
import { type ContactsSuggestionsState, contactsSuggestions as initial } from '@/store/state/content/sharing';
import { CONTACTS_SUGGESTIONS } from '@/store/types/content/sharing';

const joined = (state: ContactsSuggestionsState) => ({
  ...state,
  suggestions: [...state.deviceUsersInfo, ...state.phoneContacts],
});

export const contactsSuggestions = reducer(
  initial,
  on(
    succeeded<readonly UserRecord[]>({ activity: CONTACTS_SUGGESTIONS.GET_DEVICE_USERS_INFO }),
    (state, { payload }) =>
      payload.length > 0
        ? joined({ ...state, deviceUsersInfo: sortContacts(payload.map(extendUserWithFullName)) })
        : state,
  ),
  on(CONTACTS_SUGGESTIONS.PHONE_CONTACTS_LOADED, (state, { payload }) =>
    payload.length > 0 ? joined({ ...state, phoneContacts: sortContacts(payload) }) : state,
  ),
  on(CONTACTS_SUGGESTIONS.LOADING_FINISHED, (state) => ({ ...state, loaded: true })),
  on(CONTACTS_SUGGESTIONS.CLEAR, () => initial),
);
