// For tests: the phone's alerts, its sheet and its crop picker, with the person's hand.

import type * as Drawn from '@/components/prompts/drawn';
import type { CroppedPicture, PickCropped } from '@/platform/crop-picker/types';
import type { AlertRequest, SheetRequest, SystemAlert, SystemSheet } from '@/platform/prompts/types';

const isSame = (one: string, other: string) => one.toUpperCase() === other.toUpperCase();

/** `getDrawn` gives the alerts that the app draws by itself. */
export function createPrompts(isIOS: boolean, getDrawn: () => typeof Drawn | undefined) {
  const alerts: AlertRequest[] = [];
  let open: { request: SheetRequest; answer: (index?: number) => void } | undefined;

  function answerSheet(index?: number) {
    const answer = open?.answer;
    open = undefined;
    answer?.(index);
  }

  function take() {
    const { shown } = alert;
    if (!alerts.shift()) getDrawn()?.closeAlert();
    return shown;
  }

  const alert = {
    get shown(): AlertRequest | undefined {
      return alerts[0] ?? getDrawn()?.getDrawn().alert;
    },
    press(label: string) {
      const button = take()?.buttons.find(({ text }) => isSame(text, label));
      if (!button) throw new Error(`No alert has a button "${label}"`);
      button.onPress?.();
    },
    /** The phone takes it away, and the app does not hear of it. */
    lose: () => void alerts.shift(),
    dismiss: () => alert.shown?.cancelable && take()?.onDismiss?.(),
  };

  const sheet = {
    get shown() {
      return open?.request;
    },
    choose(option: string) {
      const index = open?.request.options.indexOf(option) ?? -1;
      if (index < 0) throw new Error(`No sheet has an option "${option}"`);
      answerSheet(index);
    },
    close: () => answerSheet(),
  };

  /** `next` is what the person picks, null if nothing, or what goes wrong. */
  const cropPicker = { next: null as CroppedPicture | Error | null, opened: [] as Parameters<PickCropped>[] };

  const pickCropped: PickCropped = async (...asked) => {
    cropPicker.opened.push(asked);
    if (cropPicker.next instanceof Error) throw cropPicker.next;
    return cropPicker.next;
  };
  /** Android has room for one, and dismisses it for the next. */
  const systemAlert: SystemAlert = (request) => {
    const replaced = isIOS ? [] : alerts.splice(0);
    alerts.push(request);
    for (const { onDismiss } of replaced) onDismiss?.();
  };
  const systemSheet: SystemSheet = {
    show(request, answer) {
      open = { request, answer };
    },
    dismiss() {
      open = undefined;
    },
  };

  return { controls: { alert, sheet, cropPicker }, pickCropped, systemAlert, systemSheet };
}
