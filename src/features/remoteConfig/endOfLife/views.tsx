import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { openURL } from '@/components/links/openURL';
import { EOL_ATTRIBUTES, LOCALYTICS_EVENT_TYPE } from '@/config/constants';
import { eol } from '@/store/actions/app/configuration';
import { localyticsEnabled, localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import {
  getEolCardContent,
  getEolPipStatus,
  getEolPopUpContent,
  getInteractionsViewVisibilityFamilyTab,
  getIsEndOfSupport,
  getIsMediaSelectMode,
  getShowEndOfLife,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { NoticeCard, RemoteNotice } from '../notices';
import { EOS_KBA_CLICK_COUNT, getCount, incrementCount } from './workflows';

const isCardDue = (state: RootState) =>
  !!getShowEndOfLife(state) && !getIsMediaSelectMode(state) && !getInteractionsViewVisibilityFamilyTab(state);

/** Draws nothing until the end is announced, so a screen places it without asking. */
export function EolCard() {
  const { onShowEolPopUp } = useActions(eol);
  const { title, text } = useSelector(getEolCardContent) ?? {};
  const isDue = useSelector(isCardDue);
  return isDue && title ? (
    <NoticeCard linesNumber={2} title={title} text={text} onPress={() => onShowEolPopUp()} />
  ) : null;
}

async function reportLearnMore() {
  await incrementCount(EOS_KBA_CLICK_COUNT);
  const count = (await getCount(EOS_KBA_CLICK_COUNT)) ?? '';
  localyticsEventTagWithPayload(LOCALYTICS_EVENT_TYPE.eol_kba_viewed, { [EOL_ATTRIBUTES.learn_more_clicked]: count });
}

/** Once support has ended this notice is all that is left of the app. */
export function EolPopUp() {
  const { onHideEolPopUp } = useActions(eol);
  const isEndOfSupport = useSelector(getIsEndOfSupport);
  const hadAgreed = useSelector(getEolPipStatus) === true;
  // The sign-out at the end of support has switched analytics off, also for those who had agreed to them.
  useEffect(() => {
    if (hadAgreed) localyticsEnabled(true);
  }, [hadAgreed]);

  const onActionButtonClick = async (url: string) => {
    if (isEndOfSupport && hadAgreed) await reportLearnMore();
    openURL(url);
  };

  return (
    <RemoteNotice
      content={useSelector(getEolPopUpContent)}
      buttonTestID="button-to-eol-kba"
      onAction={onActionButtonClick}
      onClose={isEndOfSupport ? undefined : () => onHideEolPopUp()}
    />
  );
}
