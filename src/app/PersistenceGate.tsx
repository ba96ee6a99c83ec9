import { type ReactNode, useEffect, useState } from 'react';
import { isInitialised } from '@/i18n/localisation';
import type { Persistor } from '@/store/persistence/persistor';
import { restoreLanguage } from './language/restoreLanguage';

/** Renders nothing until the stored slices are back in the store, and the app in its language. */
export function PersistenceGate({ persistor, children }: { persistor: Persistor; children: ReactNode }) {
  const [isOpen, setOpen] = useState(false);
  useEffect(() => {
    let isMounted = true;
    Promise.all([persistor.restored, isInitialised, restoreLanguage()]).then(() => isMounted && setOpen(true));
    return () => {
      isMounted = false;
    };
  }, [persistor]);
  return isOpen ? children : null;
}
