/*
 * Shows one document between two bars that can be hidden. A PDF goes to PDFDocument until that
 * reports a failure; from then on, as for other types from the start, DocumentOpenIn takes the
 * space and gets the failure as its reason. The file is fixed at the first render, while the
 * delete dialog, file info and export progress are laid on top as hook and store ask for them.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { LightStatusBar } from '@/components/page/LightStatusBar';
import { colors } from '@/components/theme/colors';
import { sceneKeys } from '@/config/sceneKeys';
import { useDeleteDialog } from '@/features/files/explorer/confirmations';
import { useFreeOrientation, useTidyingUp } from '@/features/viewer/lifecycle';
import { useKeys } from '@/features/viewer/pager/desk';
import { prevScene } from '@/navigation/nav';
import { useIsFocused } from '@/navigation/screens';
import { isScreenRead } from '@/platform/appearance';
import type { PdfFailure } from '@/platform/pdf/types';
import { store } from '@/store/access';
import { getDocumentInfo, getPrepareToExport, getShowFileInfo } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { ShowFileInfo } from '../info/ShowFileInfo';
import { PrepareToExport } from '../PrepareToExport';
import { DocumentNavBar, DocumentToolBar } from './bars';
import { closeDocument } from './commands';
import { DocumentOpenIn } from './DocumentOpenIn';
import { PDFDocument } from './PDFDocument';

/**
 * The previous scene is read together with the file, so later navigation cannot add or remove the
 * tool bar. A document reached from the share tab has none.
 */
function openedIn(state: RootState) {
  return { file: getDocumentInfo(state) as FileRecord, hasToolBar: prevScene() !== sceneKeys.shareTab };
}

/** One file that is neither picture nor sound: a PDF is read here, and any other is offered to the phone's apps. */
export function DocumentView() {
  // Taken once: the store forgets it before the scene has slid away.
  const [{ file, hasToolBar }] = useState(() => openedIn(store.getState()));
  // Nothing sets this back, so a PDF that has failed is not tried again on this screen.
  const [failure, setFailure] = useState<PdfFailure>();
  const [areActionsVisible, setAreActionsVisible] = useState(true);
  const { askToDelete, deleteDialog } = useDeleteDialog();
  const showsFileInfo = useSelector(getShowFileInfo);
  const isExporting = useSelector(getPrepareToExport);
  const isFocused = useIsFocused();

  useFreeOrientation(isFocused);
  useTidyingUp();
  // Without focus the keys are off, so they do not act on a document behind another scene. Tab
  // shows the bars rather than toggling them.
  useKeys(isFocused && { Escape: closeDocument, Tab: () => setAreActionsVisible(true) });

  // A screen reader's press beside the controls comes as a tap, and must not take them away.
  const toggleBars = () => setAreActionsVisible((areVisible) => isScreenRead() || !areVisible);
  // A PDF toggles the bars by a long press, the other view by a tap.
  return (
    <View testID="document-view" style={styles.screen}>
      <LightStatusBar />
      {file.mimeType === 'application/pdf' && !failure ? (
        <PDFDocument file={file} onLongPress={toggleBars} onLoadError={setFailure} />
      ) : (
        <DocumentOpenIn file={file} failure={failure} onTap={toggleBars} />
      )}
      {areActionsVisible && <DocumentNavBar file={file} onTap={toggleBars} />}
      {areActionsVisible && hasToolBar && <DocumentToolBar file={file} askToDelete={askToDelete} />}
      {deleteDialog}
      {showsFileInfo && <ShowFileInfo />}
      {isExporting && <PrepareToExport />}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colors.black } });
