import { useEffect, useEffectEvent, useState } from 'react';
import { Animated } from 'react-native';
import { fade } from '@/components/motion/fade';
import { isIOS } from '@/config/checks';
import { isScreenRead, reducesMotion } from '@/platform/appearance';

const LINGER = isIOS ? 3000 : 6000;
const FADE = 300;

/** Controls over a video: they show at first and while they are held, and otherwise fade after a while. */
export function useFade(isHeld: boolean, onChange?: (isShown: boolean) => void) {
  const [opacity] = useState(() => new Animated.Value(1));
  // Every wish is a new object, so that a wish to show starts the wait anew.
  const [wish, setWish] = useState({ isShown: true });
  // For a screen reader what has faded is gone, and with it the way to bring it back.
  const isShown = wish.isShown || isScreenRead();
  const tell = useEffectEvent((shown: boolean) => onChange?.(shown));

  useEffect(() => {
    if (isHeld) setWish({ isShown: true });
  }, [isHeld]);

  useEffect(() => {
    if (isHeld || !wish.isShown) return;
    const timer = setTimeout(() => setWish({ isShown: false }), LINGER);
    return () => clearTimeout(timer);
  }, [isHeld, wish]);

  useEffect(() => {
    tell(isShown);
    if (isShown) return opacity.setValue(1);
    const fading = fade(opacity, 0, reducesMotion() ? 0 : FADE);
    fading.start();
    return () => fading.stop();
  }, [isShown, opacity]);

  return { opacity, isShown, show: () => setWish({ isShown: true }), hide: () => setWish({ isShown: false }) };
}
