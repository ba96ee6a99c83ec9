import { memo, useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading, ownTap } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { useNextName } from '@/components/dialogs/layers';
import { Icon } from '@/components/icons/Icon';
import { ListEnd, ListLoadingFooter } from '@/components/list/ListState';
import { asBar, Page } from '@/components/page/Page';
import { showAlert } from '@/components/prompts/showAlert';
import { Rows } from '@/components/rows/Rows';
import { Label } from '@/components/text/Label';
import { textStyles } from '@/components/text/textStyles';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme, useThemeName } from '@/components/theme/useTheme';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { getCurrentScene, navToScene, pop } from '@/navigation/nav';
import type { ScreenProps } from '@/navigation/screens';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { FilePicture } from '../icons/FileIcon';
import { dateOf, heightOfRow, ItemRow, keyOfRow, PICTURE_SIZE } from '../list/ItemRow';
import { CreateFolderModal } from '../naming/CreateFolderModal';
import { comesFromBelow, getCanMoveHere, getPickerRows } from './destination';
import { PickerBar, useAccent } from './picker';
import { useWholeFolder } from './useWholeFolder';

const { files, ui, usb } = actions;
const { dispatch } = store;

/** The picker slides away before its list changes. */
const AFTER_CLOSING = 200;

/** The two things for which a folder is picked. */
const MODES = {
  move: {
    confirm: () => dispatch(files.onMoveFiles()),
    cancel: () => dispatch(files.onMoveCancelled()),
  },
  copy: {
    confirm() {
      dispatch(usb.onCopySelectedFilesFromUsb());
      dispatch(usb.onAllFilesDeselected());
      navToScene('USB');
    },
    cancel() {
      dispatch(usb.onAllFilesDeselected());
      dispatch(files.onMoveCancelled());
    },
  },
};

function closeThen(step: () => unknown, after: number) {
  if (getCurrentScene() !== 'fileMove') return;
  pop();
  setTimeout(step, after);
}

function titleOfCopy(numberOfSelectedFiles: number, name?: string) {
  // Several languages put the folder straight after a word, so the blank comes with the name.
  const values = { numberOfSelectedFiles, folderTitle: name ? ` ${name}` : '...' };
  return t(numberOfSelectedFiles === 1 ? 'copy-item' : 'copy-items', values);
}

/** Picks the folder into which items are moved, or files of a USB drive are copied. */
export function FileMove({ params }: ScreenProps) {
  const mode = params.copyFromUSB ? 'copy' : 'move';
  const { bgClr } = useTheme();
  const accent = useAccent();
  const isDark = useThemeName() === 'dark';
  const history = useSelector(select.getMoveFilesHistory);
  const folderId = history.at(-1) ?? '';
  const folder = useSelector((state: RootState) => select.getFiles(state).get(folderId));
  const canConfirm = useSelector(getCanMoveHere) || mode === 'copy';
  const isCreatingFolder = useSelector(select.getCreateFolderSelected);
  const isBelowTop = history.length > 1;

  // The back button closes the picker under its dialog, which the explorer would then take for its own.
  useEffect(
    () => () => {
      if (select.getCreateFolderSelected(store.getState())) dispatch(ui.onCreateFolderCancelled());
    },
    [],
  );

  // While the question stands open, somebody may delete the folder that it is about.
  const proceed = () =>
    select.getMoveFilesHistory(store.getState()).at(-1) === history.at(-1) &&
    closeThen(MODES[mode].confirm, AFTER_CLOSING);
  /** Who has a folder has those below it, too. From there to a folder further down, nobody gets anything new. */
  function givesAccess(id: string) {
    const state = store.getState();
    const isWithin = mode === 'move' && id !== folderId && comesFromBelow(state, id);
    return !isWithin && select.isShared(select.getFiles(state).get(id) ?? {});
  }
  const confirm = () => {
    if (!history.slice(1).some(givesAccess)) return proceed();
    showAlert({
      title: t(`adding-files-to-shared-folder-${mode}`),
      message: t('adding-files-to-shared-folder-description'),
      approveLabel: t(mode),
      action: proceed,
      cancelable: true,
    });
  };

  const grey = { backgroundColor: isDark ? colors.descriptionFontGrey : colors.descriptionGrey };
  const titleOfMove = isBelowTop ? folder?.name : t('move-to');
  const title = mode === 'copy' ? titleOfCopy(Number(params.numberOfSelectedFiles), folder?.name) : titleOfMove;
  useNextName(title);
  return (
    <View style={styles.fill}>
      <PickerBar
        title={title}
        isWide={mode === 'copy'}
        left={isBelowTop && <UpButton />}
        onCancel={() => closeThen(MODES[mode].cancel, 0)}
      />
      <Page edges={['left', 'right']} style={bgClr.primary}>
        <View style={[styles.fill, styleAtoms.tabletLandscapeWidth]}>
          <Destinations key={folderId} folderId={folderId} isRoot={!isBelowTop} />
        </View>
      </Page>
      <Page edges={['bottom']} style={[asBar, canConfirm ? accent : grey]}>
        <Touchable disabled={!canConfirm} activeOpacity={0.5} onPress={leading(confirm)} style={styles.confirm}>
          <Label text={upperCase(t(`${mode}-here`))} style={[textStyles.largeMediumButton, styleAtoms.bold]} />
        </Touchable>
      </Page>
      {isCreatingFolder && <CreateFolderModal />}
    </View>
  );
}

const UpButton = () => (
  <IconButton
    name="back"
    color={colors.white}
    accessibilityLabel={t('link-to-parent-folder-list-move-a11y')}
    onPress={() => dispatch(files.onMoveBackFolderSelected())}
  />
);

function Destinations({ folderId, isRoot }: { readonly folderId: string; readonly isRoot: boolean }) {
  const { textClr } = useTheme();
  const rows = useSelector(getPickerRows);
  const { isLoading, hasFailed, onRetry } = useWholeFolder(folderId);
  const renderRow = useCallback((item: FileRecord) => <FileMoveRow item={item} isRoot={isRoot} />, [isRoot]);

  return (
    <>
      <Rows
        testID="file-move-list"
        rows={rows}
        staysAtTop
        heightOf={heightOfRow}
        keyOf={keyOfRow}
        renderRow={renderRow}
        header={
          <Touchable
            accessibilityLabel={t('link-to-create-folder-on-move-a11y')}
            onPress={() => dispatch(ui.onCreateFolderSelected())}
            style={styles.newFolder}
          >
            <Icon name="add" style={styles.plus} />
            <Label text={t('new-folder')} style={[styles.newFolderText, textClr.primary]} />
          </Touchable>
        }
        footer={isLoading && <ListLoadingFooter />}
      />
      {/* It is always in sight, because the button below waits for it. */}
      <ListEnd {...{ hasFailed, onRetry }} />
    </>
  );
}

const FileMoveRow = memo(function FileMoveRow({
  item,
  isRoot,
}: {
  readonly item: FileRecord;
  readonly isRoot: boolean;
}) {
  const isFile = !select.isFolder(item.mimeType);
  return (
    <ItemRow
      picture={<FilePicture file={item} size={PICTURE_SIZE} isRoot={isRoot} />}
      name={item.name}
      note={dateOf(item)}
      isShared={!!(item.publiclyShared || item.privatelyShared)}
      isDimmed={isFile}
      disabled={isFile}
      onPress={ownTap(() => dispatch(files.onMoveFolderSelected(item.id)))}
    />
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  confirm: { justifyContent: 'center', minHeight: 68 },
  newFolder: { flexDirection: 'row', alignItems: 'center', gap: space[2], minHeight: 56, paddingHorizontal: space[2] },
  plus: { width: PICTURE_SIZE, alignItems: 'center' },
  newFolderText: { fontWeight: '600' },
});
