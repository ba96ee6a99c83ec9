/** The bundler puts the notices in place of this entry (`scripts/shared/notices.cjs`). */
export const licensesArray: readonly string[] = ['OPEN_SOURCE_NOTICES'];
