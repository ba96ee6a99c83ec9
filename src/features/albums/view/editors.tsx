// Where the name and the description of an album are typed.
import { Keyboard, StyleSheet, TextInput, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { ToastNoInternet } from '@/components/connection/toasts';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { BarTextButton, NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { showAlert, whenOnline } from '@/components/prompts/showAlert';
import { fontOf } from '@/components/text/fonts';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { INTERACTIONS_INPUT_MAX_LENGTH, TABLET_MAX_WIDTH } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { drafts } from '@/store/actions/content/drafts';
import { getIsOffline } from '@/store/selectors';
import { type DraftName, NEW_ALBUM_DESCRIPTION } from '@/store/state/content/drafts';
import { useDraft } from '@/store/useDraft';

const MAX_NAME_LENGTH = 50;

/** Makes a change to an album, or says that there is no network for it. */
export const whenEditable = (edit: () => void) =>
  whenOnline(edit, 'offline-alert-album-edit-text', 'offline-toast-header');

interface NameProps {
  readonly title: string;
  readonly confirmText: string;
  readonly initialValue?: string;
  /** Under which the text is kept while it is being written. */
  readonly draftName: DraftName;
  /** Gets a name that is trimmed and not empty. */
  readonly confirmAction: (name: string) => void;
  readonly cancelAction: () => void;
}

export function NameAlbumModal({ initialValue = '', draftName, confirmAction, cancelAction, ...texts }: NameProps) {
  const [draft, type] = useDraft(draftName);
  function submit(name: string) {
    // The return key gets here also while the button is disabled.
    if (!name) return showAlert({ title: t('rename-album-error'), noCancelButton: true });
    Keyboard.dismiss();
    store.dispatch(drafts.onSend(draftName, name));
    confirmAction(name);
  }
  function cancel() {
    cancelAction();
    type();
  }
  return (
    <ModalDialog
      inputModal
      {...texts}
      initialValue={initialValue}
      draft={draft?.text}
      inputOnChange={type}
      placeholder={t('album-name')}
      maxLength={MAX_NAME_LENGTH}
      validate={(text) => !!text.trim()}
      confirmAction={leading((text: string) => whenEditable(() => submit(text.trim())))}
      cancelAction={leading(cancel)}
    />
  );
}

interface DescriptionProps {
  readonly onDone: (description: string) => void;
  readonly onCancel: () => void;
}

const LANDSCAPE_SHARE = isTablet ? 0.35 : 0.3;

/** Covers the page. */
export const AddDescription = (props: DescriptionProps) => (
  <ModalLayer isPage label={t('description')} onEscape={props.onCancel}>
    <DescriptionPage {...props} />
  </ModalLayer>
);

/** Its field ends above where the keyboard will be. */
function DescriptionPage({ onDone, onCancel }: DescriptionProps) {
  const { textClr } = useTheme();
  const { width, height } = useWindowDimensions();
  const isOffline = useSelector(getIsOffline);
  const [draft, type, getLatest] = useDraft(NEW_ALBUM_DESCRIPTION);
  return (
    <Page>
      <View style={styles.column}>
        <NavigationBar
          title={t('description')}
          left={<BarTextButton text={t('cancel')} onPress={onCancel} />}
          right={<BarTextButton text={t('done')} onPress={() => onDone(getLatest()?.text.trim() ?? '')} />}
        />
        {isOffline && <ToastNoInternet />}
        <TextInput
          autoFocus
          multiline
          disableFullscreenUI
          allowFontScaling={false}
          autoCapitalize="sentences"
          keyboardAppearance="dark"
          aria-label={t('input-for-item-description-a11y')}
          testID="input-for-item-description"
          placeholder={t('description-add-title')}
          placeholderTextColor={textClr.quaternary.color}
          maxLength={INTERACTIONS_INPUT_MAX_LENGTH}
          readOnly={isOffline}
          value={draft?.text ?? ''}
          onChangeText={type}
          style={[styles.field, textClr.primary, { height: height * (width > height ? LANDSCAPE_SHARE : 0.45) }]}
        />
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignSelf: 'center' },
  field: {
    ...fontOf('400'),
    padding: space[2],
    fontSize: 16,
    textAlignVertical: 'top',
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
});
