/*
 * Draws the maker's message as a card and as the page behind it, both from what the workflow
 * stored. Pressing the card either dispatches the action that shows the page or opens a link, and
 * dismissing it stores an id that keeps the card away from then on.
 */
import { useSelector } from 'react-redux';
import { openURL } from '@/components/links/openURL';
import { remoteMessage } from '@/store/actions/app/configuration';
import {
  appVersion,
  getDismissedRemoteMessages,
  getInteractionsViewVisibilityFamilyTab,
  getIsMediaSelectMode,
  getIsShowRemoteMessageCard,
  getRemoteMessageAppVersion,
  getRemoteMessageCardContent,
  getRemoteMessagePopUpContent,
  getSearchActiveState,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { NoticeCard, RemoteNotice } from '../notices';

/**
 * The version is part of the id, so an id may be used again: after "4.2-3" was dismissed, message
 * 3 of version 4.3 still shows.
 */
const messageIdOf = (id?: string | number) => `${appVersion}-${id}`;

function isCardDue(state: RootState) {
  const { id, dismissible } = getRemoteMessageCardContent(state);
  const isCurrent = getIsShowRemoteMessageCard(state) && getRemoteMessageAppVersion(state) === appVersion;
  // A message that is not dismissible shows even when its id is among the dismissed ones.
  const isDismissed = dismissible && getDismissedRemoteMessages(state).includes(messageIdOf(id));
  const isInTheWay =
    getIsMediaSelectMode(state) || getInteractionsViewVisibilityFamilyTab(state) || getSearchActiveState(state);
  return isCurrent && !isDismissed && !isInTheWay;
}

/** Draws nothing unless the maker has a message for this version, so a screen places it without asking. */
export function RemoteMessageCard() {
  const { onDismissRemoteMessageCard, onShowRemoteMessagePopUp } = useActions(remoteMessage);
  const { id, title, text, url, clickAction, dismissible } = useSelector(getRemoteMessageCardContent);
  // The selector hook stands first in the condition, so it runs on every render and the order of
  // hooks stays the same.
  if (!useSelector(isCardDue) || !title) return null;

  const cardOnPress = () => (clickAction === 'popup' ? onShowRemoteMessagePopUp() : url && openURL(url));
  // Any other clickAction gives a card that cannot be pressed, and its text is then left uncut.
  const leadsOn = clickAction === 'popup' || clickAction === 'url';
  const cardOnDismiss = () => onDismissRemoteMessageCard({ messageId: messageIdOf(id) });
  return (
    <NoticeCard
      title={title}
      text={text}
      linesNumber={leadsOn ? 2 : undefined}
      onPress={leadsOn ? cardOnPress : undefined}
      onDismiss={dismissible ? cardOnDismiss : undefined}
    />
  );
}

export function RemoteMessagePopUp() {
  const { onHideRemoteMessagePopUp } = useActions(remoteMessage);
  return (
    <RemoteNotice
      content={useSelector(getRemoteMessagePopUpContent)}
      buttonTestID="button-to-external-url"
      onAction={openURL}
      onClose={() => onHideRemoteMessagePopUp()}
    />
  );
}
