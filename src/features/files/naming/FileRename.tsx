import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, type TextInput, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { InputField } from '@/components/dialogs/InputField';
import { BarTextButton, NavigationBar } from '@/components/page/NavigationBar';
import { Page } from '@/components/page/Page';
import { showAlert } from '@/components/prompts/showAlert';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { useTyped } from '@/components/useTyped';
import { isAndroid } from '@/config/checks';
import { ITEM_NAME_MAX_LENGTH } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { t } from '@/i18n/t';
import { navToScene, pop } from '@/navigation/nav';
import { useIsFocused } from '@/navigation/screens';
import { store } from '@/store/access';
import { drafts } from '@/store/actions/content/drafts';
import { files } from '@/store/actions/content/files';
import { getFileRenameId, getFiles, isFolder } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { useDraft } from '@/store/useDraft';
import { FilePicture } from '../icons/FileIcon';
import { faultOfName, getFileNameFolderNameWithoutExtension, keptExtension, type Named } from './names';

/** A menu needs this long to close. */
export const AFTER_SHEET = 250;
/** The keyboard waits until the scene has slid in. */
const FOCUS_AFTER = 800;

/** From an item's menu to the screen that renames it. */
export function openRename(id: string): void {
  store.dispatch(files.onRenameFileSelected(id));
  setTimeout(() => navToScene('fileRename'), AFTER_SHEET);
}

/** Renames the item of the selected box that was chosen for it. */
export function FileRename() {
  const { onRenameFile, onRenameFileCanceled } = useActions(files);
  // The store forgets the choice before the scene has slid away.
  const [item] = useState(useSelector((state: RootState) => getFiles(state).get(getFileRenameId(state) ?? '')));
  return (
    <RenameScreen
      item={item ?? {}}
      title={t(isFolder(item?.mimeType) ? 'rename-folder' : 'rename-file')}
      picture={<FilePicture file={item ?? {}} />}
      onSubmit={(newName) => (item ? onRenameFile({ ...item, newName }) : onRenameFileCanceled())}
      onCancel={onRenameFileCanceled}
    />
  );
}

interface RenameScreenProps {
  readonly item: Named & { readonly id?: string };
  readonly title: string;
  readonly picture: ReactNode;
  /** Of its bar. */
  readonly testID?: string;
  /** Blanks at both ends count as part of the name. */
  readonly keepsBlanks?: boolean;
  /** Gets the whole new name, with its extension. The screen closes by itself, after either of the two. */
  readonly onSubmit: (newName: string) => void;
  readonly onCancel?: () => void;
}

/** Edits a name without its extension, and lets none pass that the box could not take. One that is refused waits here. */
export function RenameScreen({ item, title, picture, testID, keepsBlanks, onSubmit, onCancel }: RenameScreenProps) {
  const { bgClr, textClr } = useTheme();
  const isInFront = useIsFocused();
  const field = useRef<TextInput>(null);
  const draftName = `name ${item.id}` as const;
  const [refused, forget] = useDraft(draftName);
  const [text, type, getTyped] = useTyped(
    getFileNameFolderNameWithoutExtension({ ...item, name: refused?.text ?? item.name }),
  );
  const [isEdited, setIsEdited] = useState(!!refused);
  const [before] = useState(getFileNameFolderNameWithoutExtension(item) ?? '');
  const extension = keptExtension(item);

  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), FOCUS_AFTER);
    return () => clearTimeout(timer);
  }, []);

  const cancel = () => {
    if (!isInFront) return;
    forget();
    onCancel?.();
    if (isAndroid) Keyboard.dismiss();
    pop();
  };
  const correct = () => {
    field.current?.focus();
    setIsEdited(false);
  };
  const submit = () => {
    // What has not been drawn yet is an edit, too.
    if (!isInFront || (!isEdited && getTyped() === text)) return;
    Keyboard.dismiss();
    const name = keepsBlanks ? getTyped() : getTyped().trim();
    if (name === before) return cancel();
    const message = faultOfName(name, isFolder(item.mimeType) ? 'folder' : 'file');
    if (message) return showAlert({ title, message, action: correct, cancelAction: cancel, cancelable: true });
    store.dispatch(drafts.onSend(draftName, name + extension));
    onSubmit(name + extension);
    pop();
  };

  return (
    <Page style={isTablet && bgClr.tertiary}>
      <NavigationBar
        title={title}
        testID={testID}
        left={<IconButton name="close" accessibilityLabel={t('cancel')} testID="cancel" onPress={leading(cancel)} />}
        right={
          <BarTextButton
            text={t('done')}
            color={textClr.theme.color}
            disabled={!isEdited}
            testID="done"
            onPress={submit}
          />
        }
      />
      <View style={[styles.row, styleAtoms.tabletLandscapeWidth]}>
        {picture}
        <InputField
          ref={field}
          noSmallLabel
          accessibilityLabel={t('rename')}
          placeholder=""
          testID="input-for-rename"
          returnKeyType="done"
          maxLength={ITEM_NAME_MAX_LENGTH}
          value={text}
          onChange={(typed) => {
            type(typed);
            setIsEdited(typed !== before);
          }}
          onSubmitEditing={submit}
          right={<Label text={extension} style={textClr.quaternary} />}
          style={styles.field}
        />
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space[2], padding: space[2] },
  field: { flex: 1 },
});
