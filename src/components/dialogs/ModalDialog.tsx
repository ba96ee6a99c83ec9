/*
 * Builds the app's standard dialogs from one union of props. `ModalDialog` sets up the frame and
 * the way out, and `bodyOf` picks the body by the flag that is present. The bodies only report
 * answers through the caller's actions; none of them closes the dialog, so the caller has to stop
 * drawing it. Only the input body keeps state: the typed text, and whether it counts as edited.
 */
import { type ComponentProps, type ReactNode, useState } from 'react';
import { type ReturnKeyTypeOptions, ScrollView, StyleSheet } from 'react-native';
import { IS_CRH, IS_PVO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { getCurrentScene } from '@/store/scenes';
import { Button } from '../button/Button';
import { IconButton } from '../button/IconButton';
import { Spinner } from '../page/Spinner';
import { BaseText } from '../text/BaseText';
import { textStyles } from '../text/textStyles';
import { colors } from '../theme/colors';
import { styleAtoms } from '../theme/styleAtoms';
import { useTheme } from '../theme/useTheme';
import { useTyped } from '../useTyped';
import { Dialog } from './Dialog';
import { InputField } from './InputField';

interface Common {
  readonly title: string;
  /**
   * Escape and the back button run it too, unless `onClose` is given and takes their place.
   */
  readonly cancelAction: () => void;
  /** Puts a cross in the corner, for a dialog whose cancel button is an answer and not just a way out. */
  readonly onClose?: () => void;
}

interface Information extends Common {
  readonly infoModal: true;
  readonly infoDescription: string;
  readonly cancelText: string;
}

interface Question extends Common {
  readonly promptModal?: boolean;
  readonly warningModal?: boolean;
  readonly infoDescription?: string;
  readonly additionalDescription?: string;
  readonly confirmText: string;
  readonly cancelText: string;
  readonly confirmAction: () => void;
}

interface Input extends Common {
  readonly inputModal: true;
  readonly confirmText: string;
  /** The return key calls it whatever the text, even while busy: the caller checks what it is given. */
  readonly confirmAction: (value: string) => void;
  readonly initialValue?: string;
  /** What has been typed there before, when the dialog had to go for a moment. */
  readonly draft?: string;
  readonly placeholder?: string;
  readonly maxLength?: number;
  readonly returnKeyType?: ReturnKeyTypeOptions;
  readonly enablesReturnKeyAutomatically?: boolean;
  readonly inputOnChange?: (text: string) => void;
  /**
   * Gets the text as typed, before `valueMod`, and governs only the confirm button.
   */
  readonly validate?: (text: string) => boolean;
  /**
   * Applied only on confirming, so the field goes on showing what was typed.
   */
  readonly valueMod?: (text: string) => string;
  /**
   * Marks the dialog as busy: both buttons are disabled, and Escape no longer cancels.
   */
  readonly showButtonSpinner?: boolean;
  /**
   * Takes away Escape as a way to cancel along with the button, so the two cannot disagree.
   */
  readonly hideCancel?: boolean;
}

interface Duplicates extends Common {
  readonly ddPopup: true;
  readonly text: string;
  readonly confirmAction: () => void;
}

interface ImportInformation extends Common {
  readonly sciInfoModal: true;
  readonly descriptionComponent?: ReactNode;
  readonly sciInfoModalAction?: () => void;
  readonly sciInfoModalActionText?: string;
  readonly cancelText: string;
}

type ModalDialogProps = Information | Question | Input | Duplicates | ImportInformation;

/** The standard dialogs, told apart by their flag. One shows for as long as its screen draws it. */
export function ModalDialog(props: ModalDialogProps) {
  const { title, cancelAction, onClose } = props;
  const isInput = 'inputModal' in props;
  // Without `onClose`, a false value here leaves the layer with no way out by key or gesture.
  // Dialogs without an input can be cancelled at any time.
  const mayCancel = !isInput || !(props.showButtonSpinner || props.hideCancel);
  return (
    <Dialog
      title={title}
      role={isInput ? 'dialog' : 'alertdialog'}
      dialogWithInput={isInput}
      onEscape={onClose ?? (mayCancel ? cancelAction : undefined)}
      right={
        onClose && <IconButton name="close" accessibilityLabel={t('close')} testID="close-modal" onPress={onClose} />
      }
    >
      {bodyOf(props)}
    </Dialog>
  );
}

/**
 * Tests whether a flag is there, not what it holds, which is why the flags are typed as `true` and
 * not `boolean`. This is a plain function without hooks; `InputBody` is drawn as a component, so
 * its state lives and goes with it.
 */
function bodyOf(props: ModalDialogProps) {
  if ('ddPopup' in props) return <DuplicatesBody {...props} />;
  if ('sciInfoModal' in props) return <ImportInformationBody {...props} />;
  if ('inputModal' in props) return <InputBody {...props} />;
  // A question has no flag it must carry, so it is known by the lack of the others. What is left
  // after this line is an `Information`.
  if (!('infoModal' in props)) return <QuestionBody {...props} />;
  return (
    <>
      <DialogText paragraphs={[props.infoDescription]} />
      <DialogButton label={props.cancelText} testID={CANCEL} onPress={props.cancelAction} />
    </>
  );
}

const CONFIRM = 'button-confirm-modal';
const CANCEL = 'button-cancel-modal';

interface DialogTextProps {
  /**
   * Missing and empty entries are dropped, so optional texts can be passed as they are. The text
   * serves as the key, so no two paragraphs may be alike.
   */
  readonly paragraphs: readonly (string | undefined)[];
  readonly isBold?: boolean;
}

/** A long text scrolls, so that the buttons stay in reach. */
export function DialogText({ paragraphs, isBold }: DialogTextProps) {
  const { textClr } = useTheme();
  return (
    <ScrollView contentContainerStyle={styles.paragraphs}>
      {paragraphs.filter(Boolean).map((text) => (
        <BaseText
          key={text}
          text={text}
          style={[textStyles.modalBodyText, textClr.secondary, isBold && styleAtoms.bold]}
        />
      ))}
    </ScrollView>
  );
}

type DialogButtonProps = Omit<ComponentProps<typeof Button>, 'text' | 'accessibilityLabel'> & {
  readonly label: string;
  readonly accessibilityLabel?: string;
};

/**
 * Only the visible text is put in capitals; the accessible name keeps the label as given. The
 * remaining props come last, so a `style` passed in would replace the full-width one and not add
 * to it.
 */
export const DialogButton = ({ label, accessibilityLabel = label, ...props }: DialogButtonProps) => (
  <Button
    modalButton
    text={upperCase(label)}
    accessibilityLabel={accessibilityLabel}
    style={styles.button}
    {...props}
  />
);

/**
 * `warningModal` changes nothing but the colour of the cancel label, and that only where `IS_PVO`
 * is set.
 */
function QuestionBody(props: Question) {
  const { textClr } = useTheme();
  return (
    <>
      <DialogText paragraphs={[props.infoDescription, props.additionalDescription]} />
      <DialogButton label={props.confirmText} testID={CONFIRM} onPress={props.confirmAction} />
      <DialogButton
        primary={false}
        label={props.cancelText}
        testID={CANCEL}
        onPress={props.cancelAction}
        textStyles={IS_PVO && props.warningModal ? textClr.primary : textClr.theme}
      />
    </>
  );
}

/**
 * "Not now" and Escape both end in `cancelAction`, as long as no `onClose` is given.
 */
const DuplicatesBody = ({ text, confirmAction, cancelAction }: Duplicates) => (
  <>
    <DialogText paragraphs={[text]} />
    <DialogButton label={upperCase(t('learn-more'))} testID="button-learn-more-d" onPress={confirmAction} />
    <DialogButton
      primary={false}
      label={upperCase(t('firmware-upgrade.not-now'))}
      testID="button-not-now-dd"
      onPress={cancelAction}
    />
  </>
);

/**
 * The extra button stands above the cancel button, and appears only if there is an action for it.
 */
const ImportInformationBody = ({ sciInfoModalAction, sciInfoModalActionText = '', ...props }: ImportInformation) => (
  <>
    <ScrollView contentContainerStyle={styles.paragraphs}>{props.descriptionComponent}</ScrollView>
    {sciInfoModalAction && <DialogButton label={sciInfoModalActionText} testID={CANCEL} onPress={sciInfoModalAction} />}
    <DialogButton label={props.cancelText} testID={CANCEL} onPress={props.cancelAction} />
  </>
);

function InputBody(props: Input) {
  const {
    initialValue = '',
    draft,
    validate = () => true,
    valueMod = (text) => text,
    showButtonSpinner: isBusy,
  } = props;
  const { textClr } = useTheme();
  // The `??` lets an empty draft count: someone who had cleared "Sea" finds the field still empty,
  // and not "Sea" again.
  const [value, type, getTyped] = useTyped(draft ?? initialValue);
  // A draft counts as edited from the start, since the comparison with the initial text is made
  // only when the text changes.
  const [isEdited, setIsEdited] = useState(draft !== undefined);
  // Both the button and the return key come through here. With a `valueMod` that adds ".jpg",
  // "Lake" reaches the caller as "Lake.jpg".
  const confirm = () => props.confirmAction(valueMod(getTyped()));
  // The caller hears of each change as raw text, which it can keep and give back later as `draft`.
  const change = (text: string) => {
    props.inputOnChange?.(text);
    type(text);
    // Typing back to the start undoes the edit: "Sea", then "Sea/", then "Sea" again leaves the
    // confirm button disabled.
    setIsEdited(text !== props.initialValue);
  };

  // `blurOnSubmit={false}` keeps the focus in the field after the return key, so the person can go
  // on typing if the caller does not accept the text. The confirm button needs three things at
  // once: an edited text, one that `validate` accepts, and no work in progress.
  return (
    <>
      <InputField
        autoFocus
        blurOnSubmit={false}
        accessibilityLabel={t('edit')}
        autoCapitalize={getCurrentScene() === sceneKeys.account ? 'words' : 'sentences'}
        enablesReturnKeyAutomatically={props.enablesReturnKeyAutomatically ?? true}
        maxLength={props.maxLength}
        placeholder={props.placeholder ?? ''}
        returnKeyType={props.returnKeyType ?? 'done'}
        testID="input-for-name-edit"
        value={value}
        onChange={change}
        onSubmitEditing={confirm}
        style={styles.input}
      />
      <DialogButton
        label={props.confirmText}
        accessibilityLabel={t('confirm')}
        testID={CONFIRM}
        disabled={!isEdited || !validate(value) || isBusy}
        onPress={confirm}
      >
        {isBusy && <Spinner size="small" color={IS_CRH ? colors.opWhite : textClr.primary.color} />}
      </DialogButton>
      {!props.hideCancel && (
        <DialogButton
          primary={false}
          label={t('cancel')}
          testID={CANCEL}
          disabled={isBusy}
          onPress={props.cancelAction}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  paragraphs: { gap: 12, paddingBottom: 16 },
  button: { width: '100%', minHeight: 44, marginHorizontal: 0 },
  input: { width: '100%', marginBottom: 20 },
});
