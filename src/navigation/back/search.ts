// The ways out of a search, which the bar's arrow and the phone's back button share.
import { SEARCH_FOLDER_ID } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { store } from '@/store/access';
import { files } from '@/store/actions/content/files';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { jump } from '../nav';
import { isTab, type TabKey } from '../tabs/tabs';

/** The tab from which the search was opened, directly or through the viewer. */
export function tabOfSearch(state: RootState): TabKey | undefined {
  const origin = select.getSearchFromPage(state);
  const scene = origin === 'fileSlider' ? select.getFileSliderTargetScene(state) : origin;
  if (origin === 'fileSlider' && scene === 'albumPage') return 'albumsTab';
  return isTab(scene) ? scene : undefined;
}

export function endSearch(): void {
  // The action toggles, so a second press must not open the search again.
  if (select.getSearchActiveState(store.getState())) store.dispatch(files.onSearchToggled());
}

/** Goes back to where the search was begun, and only then takes its results off the screen. */
export async function cancelSearch(): Promise<void> {
  const tab = tabOfSearch(store.getState());
  // In ulo the files are no tab: their page lies over the first one, too.
  if (tab && (IS_ULO || tab !== 'activity')) jump(tab);
  await new Promise((resolve) => setTimeout(resolve));
  endSearch();
}

/** How many folders lie open that a search has led to: the first is among its results. */
export const countFoundFolders = (state: RootState) =>
  Math.max(0, select.getFilesHistory(state).skipUntil((id) => id === SEARCH_FOLDER_ID).size - 1);
