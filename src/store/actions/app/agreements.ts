/*
 * Builds the actions that report what people answered to the licence, the analytics question and
 * the privacy statement. The functions only make records and change nothing until one is
 * dispatched. Since `action` leaves out an undefined payload, a call without a user id gives a
 * record with no `payload` key.
 */
import { EULA_AGREEMENT, PRIVACY_STATEMENT, PRODUCT_IMPROVEMENT } from '../../types/app/agreements';
import { action } from '../action';

export const eula = {
  onLicenseAgree: (EULAVersion: string) => action(EULA_AGREEMENT.EULA_AGREED, { EULAVersion }),
};

/** The answer to the question about analytics, and whether it was asked again. */
interface AnalyticsAnswer {
  readonly status: boolean;
  readonly updatedAnalyticsScreen?: boolean;
}

/** What a person answered, in whatever place. */
interface PersonalAnswer {
  readonly userId: string;
  readonly accepted: boolean;
}

/**
 * `onAnswered` and `onAnswerSaved` carry the same answer, so only the type tells a given answer
 * from a saved one.
 */
export const pip = {
  onAgreementStatusUpdate: (answer: AnalyticsAnswer) => action(PRODUCT_IMPROVEMENT.AGREEMENT_STATUS, answer),
  // False is carried as a payload; only undefined is dropped.
  onAnalyticsUpdateScenario: (isDue: boolean) => action(PRODUCT_IMPROVEMENT.ANALYTICS_UPDATE_SCENARIO, isDue),
  onAnswered: (answer: PersonalAnswer) => action(PRODUCT_IMPROVEMENT.ANSWERED, answer),
  onAnswerSaved: (answer: PersonalAnswer) => action(PRODUCT_IMPROVEMENT.ANSWER_SAVED, answer),
  onAnalyticsVersionSaved: (userId?: string) => action(PRODUCT_IMPROVEMENT.VERSION_SAVED, userId),
};

export const privacyStatement = {
  onPrivacyStatementSave: (userId?: string) => action(PRIVACY_STATEMENT.SAVE_PRIVACY_STATEMENT, userId),
  onPrivacyStatementShow: (isVisible: boolean) => action(PRIVACY_STATEMENT.SHOW_PRIVACY_STATEMENT, isVisible),
};
