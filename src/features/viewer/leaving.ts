import { showAlert } from '@/components/prompts/showAlert';
import { sceneKeys } from '@/config/sceneKeys';
import { getCurrentScene, pop } from '@/navigation/nav';
import { store } from '@/store/access';
import { files } from '@/store/actions/content/files';
import { getFilesHistory } from '@/store/selectors';
import { getIsLaunchedFromFileExplorer } from './state/currentFiles';

const isViewerOnShow = () => getCurrentScene() === sceneKeys.fileSlider;

/** Tells that the item on show is gone from the box, then leaves the viewer and reloads the folder beneath it. */
export function showNotFound({ onConfirm, ...texts }: { title: string; message: string; onConfirm?: () => void }) {
  if (!isViewerOnShow()) return;
  function action() {
    const state = store.getState();
    const folder = getFilesHistory(state).last();
    onConfirm?.();
    if (isViewerOnShow()) pop({ payload: 'close-file-slider' });
    if (folder && getIsLaunchedFromFileExplorer(state)) store.dispatch(files.onRefreshRequested(folder));
  }
  showAlert({ ...texts, action, noCancelButton: true, cancelable: true });
}
