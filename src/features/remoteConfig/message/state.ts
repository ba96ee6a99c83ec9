import { on, reducer } from '@/store/reducer';
import {
  popup as initialPopup,
  remoteMessage as initialRemoteMessage,
  type PopupState,
  type RemoteMessageState,
} from '@/store/state/app/configuration';
import { REMOTE_MESSAGE } from '@/store/types/app/configuration';

/** What the maker has to say to those who run a certain version of the app. */
export const remoteMessage = reducer<RemoteMessageState>(
  initialRemoteMessage,
  on(
    REMOTE_MESSAGE.SET_CONFIG,
    (state, { payload: { appVersion, remoteMessageCard, remoteMessagePopUp, showRemoteMessageCard } }) => ({
      ...state,
      appVersion,
      remoteMessageCard,
      remoteMessagePopUp,
      showRemoteMessageCard,
    }),
  ),
  on(REMOTE_MESSAGE.RESET_CONFIG, (state) => ({
    ...state,
    appVersion: '',
    remoteMessageCard: {},
    remoteMessagePopUp: {},
    showRemoteMessageCard: false,
  })),
  on(REMOTE_MESSAGE.DISMISS_CARD, (state, { payload: { messageId } }) => ({
    ...state,
    dismissedRemoteMessages: [...state.dismissedRemoteMessages, messageId],
  })),
);

export const popup = reducer<PopupState>(
  initialPopup,
  on(REMOTE_MESSAGE.SHOW_POPUP, () => ({ showRemoteMessagePopUp: true })),
  on(REMOTE_MESSAGE.HIDE_POPUP, () => ({ showRemoteMessagePopUp: false })),
  // A message that was withdrawn takes its page along, of which only the frame would be left.
  on(REMOTE_MESSAGE.RESET_CONFIG, () => initialPopup),
  on(REMOTE_MESSAGE.SET_CONFIG, (state, { payload }) => (payload.remoteMessagePopUp ? state : initialPopup)),
);
