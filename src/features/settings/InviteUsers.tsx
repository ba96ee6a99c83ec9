import { useEffect, useRef, useState } from 'react';
import { Keyboard, Pressable, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { Dialog } from '@/components/dialogs/Dialog';
import { InputField } from '@/components/dialogs/InputField';
import { DialogButton, DialogText, ModalDialog } from '@/components/dialogs/ModalDialog';
import { Spinner } from '@/components/page/Spinner';
import { colors } from '@/components/theme/colors';
import { EMAIL_FIELD_MAX_LENGTH } from '@/config/constants';
import { IS_ULO, PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { pickEmail } from '@/features/sharing/emails';
import { t } from '@/i18n/t';
import { invite } from '@/store/actions/content/family';
import { email, inOneLine, parseMultipleEmails } from '@/store/people/emails';
import { getInviteShowSpinner, getInviteUserEmails, getIsOnline } from '@/store/selectors';
import { useActions } from '@/store/useActions';

const product = { productName: DEFAULT_DEVICE_NAME };

interface Props {
  readonly hideModal: () => void;
}

/** The form in which the owner of a box types or picks the addresses of those to invite. They stay until they are invited. */
export function InviteUsers({ hideModal }: Props) {
  const { onInviteSendEmail, onSelectContact } = useActions(invite);
  const hasText = !!useSelector(getInviteUserEmails);
  const isSending = useSelector(getInviteShowSpinner);
  const [isReminding, setIsReminding] = useState(false);
  const wasSending = useRef(false);
  useEffect(() => {
    if (wasSending.current && !isSending && !hasText) hideModal();
    wasSending.current = isSending;
  }, [isSending, hasText, hideModal]);

  const send = () => {
    setIsReminding(false);
    onInviteSendEmail();
  };
  const cancel = () => {
    if (!isSending) onSelectContact();
    hideModal();
  };

  if (IS_ULO && isReminding) {
    return (
      <ModalDialog
        warningModal
        title={t(`invite-reminder-modal-title.${PROJECT_TYPE}`)}
        infoDescription={t(`invite-reminder-modal-description.${PROJECT_TYPE}`, product)}
        confirmText={t(`invite-reminder-title.${PROJECT_TYPE}`)}
        cancelText={t('cancel')}
        confirmAction={send}
        cancelAction={() => setIsReminding(false)}
      />
    );
  }

  return (
    <Dialog
      dialogWithInput
      title={t('invite-users')}
      onEscape={cancel}
      right={<IconButton name="close" accessibilityLabel={t('cancel')} onPress={cancel} />}
      style={styles.dialog}
    >
      <Form onSend={IS_ULO ? () => setIsReminding(true) : send} />
    </Dialog>
  );
}

function Form({ onSend }: { readonly onSend: () => void }) {
  const { onAddInviteEmails, onSelectContact } = useActions(invite);
  const text = useSelector(getInviteUserEmails) ?? '';
  const isSending = useSelector(getInviteShowSpinner);
  const isOnline = useSelector(getIsOnline);
  const [isFocused, setIsFocused] = useState(false);
  const isValid = parseMultipleEmails(text).every(email);
  const pick = leading(() => pickEmail(onSelectContact, t(`invite-contacts-not-granted-msg.${PROJECT_TYPE}`, product)));
  return (
    <>
      <InputField
        singleField
        showErrorIcon
        noErrorIconStyle
        accessibilityLabel={t('invite-via-email-placeholder')}
        testID="input-invite-emails-for-testing-only"
        placeholder={t('invite-via-email-placeholder')}
        keyboardType="email-address"
        maxLength={EMAIL_FIELD_MAX_LENGTH}
        value={text}
        error={text && !isValid ? t('invalid-email') : ''}
        active={isFocused}
        onChange={(typed) => onAddInviteEmails(inOneLine(typed))}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        right={
          <IconButton
            name="contacts"
            accessibilityLabel={t('button-to-select-contacts-from-phone-a11y')}
            onPress={pick}
          />
        }
        style={styles.field}
      />
      <Pressable accessible={false} tabIndex={-1} onPress={Keyboard.dismiss} style={styles.note}>
        <DialogText paragraphs={[t('invite-users-note')]} />
      </Pressable>
      <DialogButton
        label={t('invite-button')}
        testID="invite-button"
        disabled={!isValid || isSending || !isOnline}
        onPress={onSend}
      >
        {isSending && <Spinner size="small" color={colors.white} />}
      </DialogButton>
    </>
  );
}

const styles = StyleSheet.create({
  dialog: { width: '90%' },
  field: { width: '100%' },
  note: { flexShrink: 1, marginTop: 8, cursor: 'auto' },
});
