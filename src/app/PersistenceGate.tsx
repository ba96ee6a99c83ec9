import { type ReactNode, useEffect, useState } from 'react';
import type { Persistor } from '@/store/persistence/persistor';

/** Renders nothing until the stored slices are back in the store. */
export function PersistenceGate({ persistor, children }: { persistor: Persistor; children: ReactNode }) {
  const [isOpen, setOpen] = useState(false);
  useEffect(() => {
    let isMounted = true;
    persistor.restored.then(() => isMounted && setOpen(true));
    return () => {
      isMounted = false;
    };
  }, [persistor]);
  return isOpen ? children : null;
}
