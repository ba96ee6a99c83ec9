import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { media } from '@/store/actions/content/timeline';
import { getIsMediaSelectMode, getSelectModeVisible } from '@/store/selectors';

/** A list of photos keeps its selection itself, and drops it when the mode ends. That of files is in the store. */
const LISTS = {
  files: { getIsOn: getSelectModeVisible, toggle: ui.onSelectButtonPressed, clear: ui.onClearSelectedDetail },
  photos: { getIsOn: getIsMediaSelectMode, toggle: media.onSelectMode, clear: undefined },
};

/** Enters or leaves select mode. The actions only turn it over, and several screens share one flag. */
export function setSelectMode(list: keyof typeof LISTS, isOn: boolean) {
  const { getIsOn, toggle, clear } = LISTS[list];
  if (getIsOn(store.getState()) !== isOn) store.dispatch(toggle());
  if (!isOn && clear) store.dispatch(clear());
}
