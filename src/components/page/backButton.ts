import { createContext, useContext, useEffect, useEffectEvent } from 'react';

/** Takes what the back button of a page does, until the returned function is called. */
type Register = (press: () => void) => () => void;

/** Filled by the scene around a page, so that the phone's back button can do the same. */
export const BackButtonContext = createContext<Register>(() => () => {});

/** For the button itself. */
export function useBackButton(press: () => void): void {
  const register = useContext(BackButtonContext);
  const onPress = useEffectEvent(press);
  useEffect(() => register(() => onPress()), [register]);
}
