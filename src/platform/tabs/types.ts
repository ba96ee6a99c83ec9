/** The other copies of the app that run on the same stores at the same time. */
export interface Tabs {
  /** Runs a step while no other tab runs one. */
  alone<T>(step: () => Promise<T>): Promise<T>;
  /** Tells the other tabs that another session is stored now, or none. */
  tellOfSession(): void;
  onSessionChange(listener: () => void): () => void;
}

export const onlyTab: Tabs = {
  alone: (step) => step(),
  tellOfSession: () => {},
  onSessionChange: () => () => {},
};
