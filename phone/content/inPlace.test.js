import { act, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { launchSignedIn, PATIENTLY, press } from '../app';

/**
 * A phone builds no view of its own for one that only lays out. When such a view turns into a real one, the phone takes
 * all that it holds out of the window and puts it back.
 */
function isBuilt({ type, props }) {
  const { backgroundColor, display, opacity = 1, pointerEvents } = StyleSheet.flatten(props.style) ?? {};
  const isPlain = !backgroundColor && display !== 'none' && opacity === 1 && pointerEvents !== 'none';
  return type !== 'View' || props.collapsable === false || !!props['aria-hidden'] || !!props.testID || !isPlain;
}

function viewsAround(element) {
  const views = [];
  for (let at = element.parent; at; at = at.parent) if (typeof at.type === 'string') views.push(isBuilt(at));
  return views;
}

test('photos stay in the window, and so keep their pictures and their place, whatever opens over them', async () => {
  await launchSignedIn();
  await press('tab', 'Photos');
  const list = await screen.findByTestId('timeline', {}, PATIENTLY);
  const { closeAlert, drawAlert } = require('@/components/prompts/drawn');
  const nav = require('@/navigation/nav');
  const before = viewsAround(list);
  const over = {
    'an alert': [() => drawAlert({ title: 'Sign out?', buttons: [] }), closeAlert],
    'the side menu': [nav.drawerOpen, nav.drawerClose],
    'the page of months': [() => nav.navToScene('mediaTimeLine'), () => nav.close('mediaTimeLine')],
    'another tab': [() => nav.jump('albumsTab'), () => nav.jump('mediaView')],
  };
  const moved = [];
  for (const [what, [open, close]] of Object.entries(over)) {
    await act(async () => open());
    if (viewsAround(list).join() !== before.join()) moved.push(what);
    await act(async () => close());
  }
  expect(moved).toEqual([]);
});
