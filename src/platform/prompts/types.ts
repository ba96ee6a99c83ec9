interface AlertButton {
  readonly text: string;
  readonly style?: 'cancel';
  readonly onPress?: () => void;
}

export interface AlertRequest {
  readonly title: string;
  readonly message: string;
  /** The cancel button comes first. */
  readonly buttons: readonly AlertButton[];
  /** It may be closed without a button, which calls `onDismiss`. */
  readonly cancelable: boolean;
  readonly onDismiss?: () => void;
}

export interface SheetRequest {
  readonly options: readonly string[];
  readonly cancelButtonIndex: number;
  /** -1 where no option is destructive. */
  readonly destructiveButtonIndex: number;
  readonly tintColor: string;
  readonly title?: string;
}

/** Undefined where the system has no alert that fits: the app then draws its own. */
export type SystemAlert = ((request: AlertRequest) => void) | undefined;

/** Undefined where the system has no sheet. A sheet that is dismissed from here gives no answer. */
export type SystemSheet =
  | {
      show(request: SheetRequest, answer: (index?: number) => void): void;
      dismiss(): void;
    }
  | undefined;
