/** The phone's plain store: texts by name. Nothing in it is protected: secrets go to the vault. */
export interface KeyValue {
  get(key: string): Promise<string | null>;
  set(key: string, text: string): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): Promise<string[]>;
}
