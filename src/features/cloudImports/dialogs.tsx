import { StyleSheet } from 'react-native';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { openURL } from '@/components/links/openURL';
import { BaseText, type BaseTextProps } from '@/components/text/BaseText';
import { textStyles } from '@/components/text/textStyles';
import { useTheme } from '@/components/theme/useTheme';
import { SCI_HELP_LINK } from '@/config/constants';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { sci } from '@/store/actions/box/deviceApps';
import type { SciDialog } from '@/store/state/box/deviceApps';
import { useActions } from '@/store/useActions';
import { getStatusMessage, SCI_ERRORS } from './entries';
import { PROVIDER_LABEL } from './providers';

export function DialogParagraph({ style, ...props }: BaseTextProps) {
  const { textClr } = useTheme();
  return <BaseText {...props} style={[textStyles.modalBodyText, textClr.secondary, style]} />;
}

/** An edition without the article has no link. */
export const DialogLink = ({ text, url }: { readonly text: string; readonly url: string | null }) =>
  url ? <DialogParagraph text={text} onPress={() => openURL(url)} style={styles.link} /> : null;

const LearnMore = () => <DialogLink text={upperCase(t('learn-more'))} url={SCI_HELP_LINK} />;

const StartImportPopupDescription = () => (
  <>
    <DialogParagraph text={t('sci.dialog-on.description', { productName: DEFAULT_DEVICE_NAME })} />
    <LearnMore />
  </>
);

const DisableProviderPopupDescription = ({ providerLabel }: { readonly providerLabel: string }) => (
  <>
    <DialogParagraph text={t('sci.dialog-off.description-1', { providerLabel })} />
    <DialogParagraph text={t('sci.dialog-off.description-2')} style={styles.stressed} />
    <LearnMore />
  </>
);

export function ImportDialog({ dialog }: { readonly dialog: SciDialog }) {
  const { onDialogClosed, onDisableImport } = useActions(sci);
  const providerLabel = PROVIDER_LABEL[dialog.provider];
  const closing = { cancelText: t('ok'), cancelAction: () => onDialogClosed(dialog.kind) };
  const notice = (title: string, text: string) => (
    <ModalDialog infoModal title={title} infoDescription={text} {...closing} />
  );
  const tryAgain = t('sci.dialog-error-config.description');

  switch (dialog.kind) {
    case 'started':
      return (
        <ModalDialog
          sciInfoModal
          title={t('sci.dialog-on.title')}
          descriptionComponent={<StartImportPopupDescription />}
          {...closing}
        />
      );
    case 'disable':
      return (
        <ModalDialog
          sciInfoModal
          title={t('sci.dialog-off.title')}
          descriptionComponent={<DisableProviderPopupDescription providerLabel={providerLabel} />}
          sciInfoModalActionText={t('app-uninstall')}
          sciInfoModalAction={() => onDisableImport(dialog.provider, dialog.id)}
          {...closing}
          cancelText={t('cancel')}
        />
      );
    case 'addError':
      return notice(
        t('sci.dialog-error.title'),
        dialog.isGeneric ? tryAgain : getStatusMessage(SCI_ERRORS.SCOPES, providerLabel),
      );
    case 'configurationError':
      return notice(t('sci.dialog-error-config.title'), tryAgain);
    case 'cancelled':
      return notice(t('sci.dialog-cancel.title', { providerLabel }), t('sci.dialog-cancel.description'));
  }
}

const styles = StyleSheet.create({
  link: { fontWeight: '700', textDecorationLine: 'underline' },
  stressed: { fontWeight: '500' },
});
