import { LayoutAnimation } from 'react-native';
import { isIOS } from '@/config/checks';
import { reducesMotion } from '@/platform/appearance';

const USUAL_DURATION = 200;
const ANDROID_PAUSE = 100;

// Read from a clock that cannot be set back.
let lastAnimation = Number.NEGATIVE_INFINITY;

/** Animates the next change of layout, unless another has only just begun. On Android new views appear by `property`. */
export function configureNextLayoutAnimation(asked?: number, property: 'opacity' | 'scaleY' | 'scaleXY' = 'scaleXY') {
  const duration = asked !== undefined && Number.isInteger(asked) ? asked : USUAL_DURATION;
  const now = performance.now();
  if (reducesMotion() || now - lastAnimation <= (isIOS ? duration : ANDROID_PAUSE)) return;
  lastAnimation = now;
  LayoutAnimation.configureNext({
    duration,
    update: { type: 'easeIn' },
    ...(!isIOS && { create: { type: 'easeIn', property } }),
  });
}
