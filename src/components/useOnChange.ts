import { useEffect, useEffectEvent, useRef } from 'react';

/** Calls the listener after each change of a value, but not for the first one. */
export function useOnChange<Value>(value: Value, listener: (value: Value) => unknown) {
  const known = useRef(value);
  const tell = useEffectEvent(listener);
  useEffect(() => {
    if (known.current === value) return;
    known.current = value;
    tell(value);
  }, [value]);
}
