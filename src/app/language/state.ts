import { on, reducer } from '@/store/reducer';
import { UI } from '@/store/types/app/ui';

/** The language of the legal texts. */
export const language = reducer(
  '',
  on(UI.LANGUAGE_SET, (_, { payload }) => payload.lng),
);

/** The same language with its region, as the cloud is told it. */
export const languageIso = reducer(
  '',
  on(UI.LANGUAGE_SET, (_, { payload }) => payload.isoLang),
);
