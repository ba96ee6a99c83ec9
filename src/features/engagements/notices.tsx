// Two dialogs that introduce nothing, so their answers are not remembered and hold no prompt back.
import { Image, StyleSheet } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { Dialog } from '@/components/dialogs/Dialog';
import { DialogButton, DialogText } from '@/components/dialogs/ModalDialog';
import { openURL } from '@/components/links/openURL';
import { CRH_DEVICE_ICONS_SOURCES, DEVICE_TYPE, LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { PRODUCT_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { close } from '@/navigation/nav';
import type { ScreenProps } from '@/navigation/screens';
import { localytics } from '@/store/actions/app/diagnostics';
import { useActions } from '@/store/useActions';

/** Is opened with the `url` of the page on which the person's country writes reviews. */
export function AmazonReview({ params }: ScreenProps) {
  const { onAmazonReview } = useActions(localytics);
  function answer(event: string) {
    onAmazonReview(event);
    close('amazonReview');
  }
  function review() {
    openURL(String(params.url));
    answer(EVENT.notification_amazon_review_clicked);
  }
  const decline = () => answer(EVENT.notification_amazon_review_closed);
  return (
    <Dialog
      title={t('amazon-review.title')}
      onEscape={decline}
      right={
        <IconButton
          name="close"
          accessibilityLabel={t('close')}
          testID="button-close-amazon-review"
          onPress={decline}
        />
      }
    >
      <Image aria-hidden source={CRH_DEVICE_ICONS_SOURCES[DEVICE_TYPE.ARVEN]} resizeMode="contain" style={styles.box} />
      <DialogText paragraphs={[t('amazon-review.body')]} />
      <DialogButton label={t('amazon-review.leave-review')} testID="link-to-amazon-review" onPress={review} />
    </Dialog>
  );
}

export function ForcedSignOut() {
  const leave = () => close('forcedSignOut');
  return (
    <Dialog role="alertdialog" title={t('sign-out-dialog-title')} onEscape={leave}>
      <DialogText paragraphs={[t('sign-out-dialog-body', { PRODUCT_NAME })]} />
      <DialogButton label={t('sign-out-dialog-approve-label')} testID="button-sign-in-again" onPress={leave} />
    </Dialog>
  );
}

const styles = StyleSheet.create({
  box: { alignSelf: 'center', width: 96, height: 72 },
});
