import { call, delay, put, select } from 'typed-redux-saga';
import type { RootState } from '@/store/state';
import { UI } from '@/store/types/app/ui';
import { throttled } from '@/store/workflows/watch';
import { getCurrentScene } from '../nav';
import { GO_ON, type Step } from './press';
import { BACK_RULES } from './rules';

function* perform(step: Step) {
  if (step === GO_ON) return;
  if (typeof step === 'function') yield* call(step);
  else if ('wait' in step) yield* delay(step.wait);
  else yield* put(step);
}

/** Walks the rules until one ends the press. Each sees the state that those before it have left. */
export function* backButtonPressed() {
  const scene = getCurrentScene(true);
  // What is dispatched while the press is still being passed on reaches the workflows only afterwards, all together. A
  // viewer that closed at once would have forgotten its photo before analytics had counted it.
  yield* call(() => Promise.resolve());
  for (const { when, does } of BACK_RULES) {
    const press = { scene, state: yield* select((state: RootState) => state) };
    if (!when(press)) continue;
    const steps = does(press);
    for (const step of steps) yield* perform(step);
    if (steps.at(-1) !== GO_ON) return;
  }
}

export const watchAndroidBackButtonPressed = throttled(500, UI.ANDROID_BACK_BUTTON, backButtonPressed);
