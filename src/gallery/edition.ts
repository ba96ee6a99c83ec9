import type { Edition } from '@/config/build';

export const EDITIONS: readonly Edition[] = ['ulo', 'crh', 'pvo'];

// Modules read the edition as they load, so this file comes before them, and another edition is another page.
const asked = EDITIONS.find((edition) => edition === new URLSearchParams(location.search).get('edition'));
if (asked && globalThis.__BUILD__) globalThis.__BUILD__ = { ...globalThis.__BUILD__, PROJECT_TYPE: asked };
