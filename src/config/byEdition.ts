import type { Edition } from './build';
import { PROJECT_TYPE } from './flags';

/** The running edition's column of a table. Every table names all three editions, so that any build can be read off it. */
export const byEdition = <T>(columns: Readonly<Record<Edition, T>>): T => columns[PROJECT_TYPE];
