/*
 * Opens the tabs of photos and of albums in the signed-in app, starts choosing in each, and checks
 * that the list keeps its pull-to-refresh control.
 */
import { act, screen } from '@testing-library/react-native';
import { setSelectMode } from '@/features/files/selectMode';
import { store } from '@/store/access';
import { media } from '@/store/actions/content/timeline';
import { launchSignedIn, PATIENTLY, press } from '../app';

test('photos and albums stay where they were scrolled to when somebody begins to choose', async () => {
  await launchSignedIn();
  const lists = [
    ['Photos', 'timeline', () => setSelectMode('photos', true)],
    ['Albums', 'albums-list', () => store.dispatch(media.onOpenAlbumsFromSelectMode('mediaView'))],
  ];
  for (const [tab, list, choose] of lists) {
    await press('tab', tab);
    await screen.findByTestId(list, {}, PATIENTLY);
    // Android builds the whole scroller anew when this comes or goes, and its place is lost.
    const isPullable = () => !!screen.getByTestId(list).props.refreshControl;
    const before = isPullable();
    act(() => void choose());
    // The first true matters as well: a list that had no control beforehand would otherwise count
    // as unchanged.
    expect([before, isPullable()]).toEqual([true, true]);
    // Choosing is shared state, so it ends before the next tab is opened.
    act(() => setSelectMode('photos', false));
  }
});
