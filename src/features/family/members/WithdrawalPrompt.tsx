import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { t } from '@/i18n/t';
import { familyTab } from '@/store/actions/content/family';
import type { InvitationRecord } from '@/store/state/content/people';
import { useActions } from '@/store/useActions';

interface Props {
  readonly invitation: InvitationRecord;
  readonly onClose: () => void;
}

/** Asks before an invitation is taken back. */
export function WithdrawalPrompt({ invitation, onClose }: Props) {
  const { onRemoveInvite } = useActions(familyTab);

  return (
    <ModalDialog
      promptModal
      title={t('remove-invite-title')}
      infoDescription={t('remove-invite-body')}
      confirmText={t('remove-access-primary-btn')}
      cancelText={t('cancel')}
      confirmAction={() => {
        onClose();
        onRemoveInvite(invitation);
      }}
      cancelAction={onClose}
    />
  );
}
