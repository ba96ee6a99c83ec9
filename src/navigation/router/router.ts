import { store } from '@/store/access';
import { type ActionRecord, action } from '@/store/actions/action';
import { createListeners } from '@/store/listeners';
import type { RouteName } from '../scenes';
import { ROUTER } from './actions';
import { type Change, openRoute, type Route, sceneOnShow } from './route';

let root = openRoute('overlay');
let previousScene: RouteName | undefined;
let pending: Change | undefined;
const changes = createListeners();

export const getRoot = (): Route => root;
export const getPreviousScene = (): RouteName | undefined => previousScene;

export const { subscribe } = changes;

/**
 * redux-saga keeps an action from the watchers while another one is on its way to them, unless it bears this mark.
 * Watchers ask for the scene that is being left, so they must not hear of it late.
 */
const AT_ONCE = { '@@redux-saga/SAGA_ACTION': true };

const tell = (record: ActionRecord) => store.dispatch({ ...record, ...AT_ONCE });

function makePendingChange() {
  if (!pending) return;
  const change = pending;
  pending = undefined;
  const next = change(root);
  if (next === root) return;

  const before = sceneOnShow(root).routeName;
  root = next;
  changes.tell();

  const now = sceneOnShow(root).routeName;
  if (now === before) return;
  previousScene = before;
  tell(action(ROUTER.FOCUS, { routeName: now }));
}

/**
 * Tells the store of a change, then makes it. A workflow may answer by navigating on: the change it was told of is made
 * first, so that both count.
 */
export function navigate(describe: (root: Route) => ActionRecord, change: Change): void {
  makePendingChange();
  pending = change;
  try {
    tell(describe(root));
  } finally {
    makePendingChange();
  }
}

let wereDrawn = false;

/** A phone may close the app's window and keep its process. Only then does the store hear that the scenes are drawn. */
export function onScenesDrawn(): void {
  if (wereDrawn) tell(action(ROUTER.INIT));
  wereDrawn = true;
}
