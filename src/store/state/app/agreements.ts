export interface EulaState {
  readonly EULAVersion: string | null;
}

export const eula: EulaState = { EULAVersion: null };

interface PrivacyStatementState {
  /** The version that each person accepted on this phone. */
  readonly privacyStatementByUserId: Readonly<Record<string, string>>;
  readonly privacyStatementShow: boolean;
  readonly updateVersionErrored: boolean;
}

export const privacyStatement: PrivacyStatementState = {
  privacyStatementByUserId: {},
  privacyStatementShow: false,
  updateVersionErrored: false,
};

/** The version of the question about analytics that each person answered last. */
export const analyticsOptIn: Readonly<Record<string, string>> = {};

/** Each person's latest answer to the question about analytics, until their account has it. */
export const unsavedConsent: Readonly<Record<string, boolean>> = {};
