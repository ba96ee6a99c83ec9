import { useSelector } from 'react-redux';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { openURL } from '@/components/links/openURL';
import { getCrhUpdatedPrivacyPolicyLink } from '@/components/links/privacyLinks';
import { StepButton, StepDrawing, StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { LOCALYTICS_EVENT_TYPE } from '@/config/constants';
import { t } from '@/i18n/t';
import { privacyStatement } from '@/store/actions/app/agreements';
import { localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import { getIsPipEnabled, getLanguageIso, getUserId } from '@/store/selectors';
import { useActions } from '@/store/useActions';

/** Lies over all scenes until the person has accepted the privacy statement. It works without the network. */
export function PrivacyStatement() {
  const userId = useSelector(getUserId);
  const language = useSelector(getLanguageIso);
  const isPipEnabled = useSelector(getIsPipEnabled);
  const { onPrivacyStatementShow, onPrivacyStatementSave } = useActions(privacyStatement);

  function accept() {
    onPrivacyStatementShow(false);
    onPrivacyStatementSave(userId);
  }
  function openDetails() {
    openURL(getCrhUpdatedPrivacyPolicyLink(language));
    if (isPipEnabled) localyticsEventTagWithPayload(LOCALYTICS_EVENT_TYPE.privacy_update, { Link: 'YES' });
  }

  const foot = (
    <>
      <StepButton text={t('privacy-statement-continue')} testID="privacy-statement-continue" onPress={accept} />
      <StepButton
        primary={false}
        text={t('privacy-statement-details')}
        accessibilityLabel={t('privacy-statement-details-a11y')}
        testID="privacy-statement-details"
        onPress={openDetails}
      />
    </>
  );
  return (
    <ModalLayer isPage label={t('privacy-statement')}>
      <StepPage title={t('privacy-statement')} foot={foot}>
        <StepText text={t('privacy-statement-body')} />
        <StepPicture>
          <StepDrawing name="privacy" />
        </StepPicture>
      </StepPage>
    </ModalLayer>
  );
}
