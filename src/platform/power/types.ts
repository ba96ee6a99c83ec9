/** Whether the person, or an empty battery, has told the phone to save power. */
export interface Power {
  isLowPowerMode(): Promise<boolean>;
  /** Until the returned function is called. */
  onChange(listener: (isLowPowerMode: boolean) => void): () => void;
}
