// Which tips the person has answered, and when the next one may show.
import { TRIGGER_COOLDOWN_MS } from '@/config/constants';
import { when } from '@/store/match';
import { on, type Reducer, reducer } from '@/store/reducer';
import { type Engagement, type EngagementsState, engagements as initial } from '@/store/state/app/engagements';
import { ENGAGEMENTS } from '@/store/types/app/engagements';
import { SETTINGS } from '@/store/types/app/settings';
import { DD } from '@/store/types/content/uploads';
import { DETAIL_VIEW } from '@/store/types/content/viewer';

const ANSWERS = [ENGAGEMENTS.OPENED, ENGAGEMENTS.CLOSED] as const;

const OVER_THE_VIEWER: readonly Engagement[] = [
  ENGAGEMENTS.SIV_SHOW_ADD_DESCRIPTION,
  ENGAGEMENTS.PRINT_WITH_SPROCKET_GUIDE,
  ENGAGEMENTS.INSTALL_SPROCKET_APP,
];

const help = reducer(
  initial.help,
  on(ENGAGEMENTS.HELP_PAGE_ENGAGEMENT_OPENED, (_, { payload }) => ({ status: payload?.status })),
);

/** The dot and the pop-up about duplicate backup folders never return once they were hidden. */
const ddBrdcrmb = reducer(
  initial.ddBrdcrmb,
  on(DD.BRDCRMB_HIDE, (state) => ({ ...state, status: true })),
  on(DD.TST_HIDE, (state) => ({ ...state, pStatus: true })),
);

const siv = reducer(
  initial.siv,
  on(DETAIL_VIEW.ITEM_SELECTED, (state) => ({ ...state, sivOpenedCount: state.sivOpenedCount + 1 })),
  on(
    when(ENGAGEMENTS.DIALOG_MOUNTED, ({ payload }) => OVER_THE_VIEWER.includes(payload?.msgid)),
    (state, { payload }) => ({ ...state, dialogMounted: payload.msgid }),
  ),
  on(ANSWERS, (state, { payload }) => {
    const msgid = payload?.msgid;
    if (msgid === ENGAGEMENTS.SIV_SHOW_ADD_DESCRIPTION) return { ...state, addDescription: true, dialogMounted: null };
    return msgid === state.dialogMounted ? { ...state, dialogMounted: null } : state;
  }),
);

const triggerRules = reducer(
  initial.triggerRules,
  on([ENGAGEMENTS.TRIGGER_COOLDOWN_TIME, ...ANSWERS], (state) => ({
    ...state,
    coolDownTime: Date.now() + TRIGGER_COOLDOWN_MS,
  })),
  on(ENGAGEMENTS.DIALOG_MOUNTED, (state) => ({ ...state, timeSpent: Date.now() })),
  on(SETTINGS.APP_LAUNCHED, (state) => {
    if (!state.appFirstLaunchTime) return { ...state, appFirstLaunchTime: Date.now() };
    return state.appSecondLaunchTime ? state : { ...state, appSecondLaunchTime: Date.now() };
  }),
);

export const engagements: Reducer<EngagementsState> = (state = initial, action) => {
  const next = {
    ...state,
    ddBrdcrmb: ddBrdcrmb(state.ddBrdcrmb, action),
    help: help(state.help, action),
    siv: siv(state.siv, action),
    triggerRules: triggerRules(state.triggerRules, action),
  };
  return Object.entries(next).every(([name, part]) => part === state[name as keyof EngagementsState]) ? state : next;
};
