import { useEffect, useState } from 'react';

const TRY_AGAIN_AFTER = 3000;

/** What `load` brings. In a browser that is a script of its own, which is asked for again until it comes. */
export function useLoaded<Value>(load: () => Promise<Value>): Value | undefined {
  const [value, setValue] = useState<Value>();
  useEffect(() => {
    let isCurrent = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    async function attempt() {
      try {
        const loaded = await load();
        if (isCurrent) setValue(loaded);
      } catch {
        if (isCurrent) timer = setTimeout(attempt, TRY_AGAIN_AFTER);
      }
    }
    void attempt();
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [load]);
  return value;
}
