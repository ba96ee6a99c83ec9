/** Each operation begins when the one before it has ended, so the last word on the consent holds. */
export interface CrashReporter {
  /** The reporter's code is loaded by the first yes. A no closes it. */
  setCollectionEnabled(isEnabled: boolean): Promise<void>;
  /** These two do nothing while collection is off. */
  setUserId(id: string): Promise<void>;
  setAttributes(attributes: Readonly<Record<string, string>>): Promise<void>;
}
