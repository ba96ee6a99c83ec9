// The alerts and the sheet that the app draws itself, where the system has none. `Prompts` shows what stands here.
import { useSyncExternalStore } from 'react';
import type { AlertRequest, SheetRequest, SystemSheet } from '@/platform/prompts/types';
import { createListeners } from '@/store/listeners';

export interface OpenSheet extends SheetRequest {
  readonly key: number;
  readonly answer: (index?: number) => void;
}

interface Drawn {
  readonly alert?: AlertRequest & { readonly key: number };
  readonly sheet?: OpenSheet;
}

let drawn: Drawn = {};
let shown = 0;
const { subscribe, tell } = createListeners();

function change(fields: Partial<Drawn>) {
  drawn = { ...drawn, ...fields };
  tell();
}

export const getDrawn = () => drawn;
export const useDrawnPrompts = () => useSyncExternalStore(subscribe, getDrawn);

export const drawAlert = (request: AlertRequest) => change({ alert: { ...request, key: shown++ } });

export const closeAlert = () => change({ alert: undefined });

export const drawnSheet: NonNullable<SystemSheet> = {
  show(request, onAnswer) {
    const answer = (index?: number) => {
      drawnSheet.dismiss();
      onAnswer(index);
    };
    change({ sheet: { ...request, answer, key: shown++ } });
  },
  dismiss: () => change({ sheet: undefined }),
};
