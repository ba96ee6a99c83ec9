// What opens over the item on show.
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { whenOnline } from '@/components/prompts/showAlert';
import { IS_PVO, SHOW_ENGAGEMENT_NOTIFICATIONS } from '@/config/flags';
import { Prompt } from '@/features/engagements/prompts';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { fileInfo } from '@/store/actions/content/files';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { closeInteractionsView, openInteractionsView, setDescription } from './actions/conversation';
import type { Confirmation } from './actions/removal';
import { searchByTag } from './leaving';
import { places } from './places';
import type { OnShow } from './state/onShow';

interface QuestionProps {
  readonly question: Confirmation;
  /** With the question that follows, if any. */
  readonly onAnswered: (next?: Confirmation) => void;
}

export function Question({ question, onAnswered }: QuestionProps) {
  function confirm() {
    onAnswered(question.next);
    for (const step of question.steps) {
      if (typeof step === 'function') step();
      else store.dispatch(step);
    }
  }
  return (
    <ModalDialog
      warningModal
      key={question.title}
      title={question.title}
      infoDescription={question.infoDescription}
      additionalDescription={question.additionalDescription}
      confirmText={question.confirmText}
      confirmAction={confirm}
      cancelText={t('cancel')}
      cancelAction={() => onAnswered()}
    />
  );
}

const onInfoViewTagSelected = leading((tag: string) => {
  const search = () => {
    store.dispatch(fileInfo.onCloseFileInfo());
    searchByTag(tag);
  };
  whenOnline(search, 'offline-alert-tag-search-text', 'offline-alert-tag-search-title');
});

export const getShowsInteractions = (state: RootState) =>
  select.isDescriptionsAvailable(state) && !!select.getInteractionsViewVisibilityFileSlider(state);

export function Panels({ onShow }: { readonly onShow: OnShow }) {
  const { InteractionsView, ShowFileInfo } = places;
  const showsInteractions = useSelector(getShowsInteractions);
  const showsFileInfo = useSelector(select.getShowFileInfo);
  return (
    <>
      {showsInteractions && InteractionsView && (
        <InteractionsView
          itemInfo={onShow.file}
          onCloseInteractionsView={() => closeInteractionsView(onShow)}
          onDescriptionSet={(text) => setDescription(onShow, text)}
        />
      )}
      {showsFileInfo && ShowFileInfo && (
        <ShowFileInfo targetScene={onShow.target} onTagSelected={onInfoViewTagSelected} />
      )}
    </>
  );
}

const getIsDescriptionTipDue = (state: RootState) =>
  SHOW_ENGAGEMENT_NOTIFICATIONS &&
  !select.getEngagementSivAddDescription(state) &&
  select.isDescriptionsAvailable(state);

export function Tips({ onShow }: { readonly onShow: OnShow }) {
  const { InstallSprocket, PrintWithSprocket } = places;
  const isInstallDue = useSelector(select.getInstallSprocket);
  const isGuideDue = useSelector(select.getSprocketGuideEngagement) === 'show';
  const isTipDue = useSelector(getIsDescriptionTipDue);
  const isCool = useSelector(select.getEngagementsTriggerCoolDownTime) <= Date.now();
  const { isPhotoOrVideo, isInImportedAlbum, isInPost, isWritable } = onShow;
  const mayDescribe = isPhotoOrVideo && !isInImportedAlbum && !isInPost && (isWritable || !IS_PVO);
  return (
    <>
      {isInstallDue && InstallSprocket && <InstallSprocket />}
      {isGuideDue && PrintWithSprocket && <PrintWithSprocket />}
      {isTipDue && isCool && mayDescribe && (
        <Prompt name="addDescription" onAccepted={() => openInteractionsView(onShow)} />
      )}
    </>
  );
}
