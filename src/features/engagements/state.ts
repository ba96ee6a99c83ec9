// Which tips the person has answered, and when the next one may show.

import { isIOS } from '@/config/checks';
import { TRIGGER_COOLDOWN_MS, WEEK_IN_MS } from '@/config/constants';
import { when } from '@/store/match';
import { on, record, reducer } from '@/store/reducer';
import { type Engagement, type EngagementsState, engagements as initial } from '@/store/state/app/engagements';
import { ENGAGEMENTS } from '@/store/types/app/engagements';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { DD } from '@/store/types/content/uploads';
import { DETAIL_VIEW } from '@/store/types/content/viewer';

const ANSWERS = [ENGAGEMENTS.OPENED, ENGAGEMENTS.CLOSED] as const;

const OVER_THE_VIEWER: readonly Engagement[] = [
  ENGAGEMENTS.SIV_SHOW_ADD_DESCRIPTION,
  ENGAGEMENTS.PRINT_WITH_SPROCKET_GUIDE,
  ENGAGEMENTS.INSTALL_SPROCKET_APP,
];

const answerTo = (id: Engagement) => when(ANSWERS, ({ payload }) => payload?.msgid === id);

/** The flag of a prompt that never returns once it has been answered. */
const answered = <Part extends object>(unanswered: Part, flag: keyof Part, id: Engagement) =>
  reducer(
    unanswered,
    on(answerTo(id), (state) => ({ ...state, [flag]: true })),
  );

const poorConnection = reducer(
  initial.poorConnection,
  on(answerTo(ENGAGEMENTS.POOR_CONNECTION_EDUCATION), () => ({ coolDownTime: Date.now() + WEEK_IN_MS })),
);

const printWithSprocket = reducer(
  initial.printWithSprocket,
  on(answerTo(ENGAGEMENTS.PRINT_WITH_SPROCKET_GUIDE), (state) => ({ ...state, sprocketGuide: 'hide' as const })),
  on(ENGAGEMENTS.SHOW_SPROCKET_GUIDE, (state) =>
    isIOS && !state.sprocketGuide ? { ...state, sprocketGuide: 'show' as const } : state,
  ),
  on(ENGAGEMENTS.SHOW_INSTALL_SPROCKET_APP, (state, { payload }) => ({ ...state, installSprocket: payload })),
  on(answerTo(ENGAGEMENTS.INSTALL_SPROCKET_APP), (state) => ({ ...state, installSprocket: false })),
  // What was due when the app ended belonged to a photo that is no longer on show.
  on(REHYDRATE.DONE, (state) => {
    if (state.sprocketGuide === 'show') return { ...state, sprocketGuide: 'hide' as const };
    return state.installSprocket ? { ...state, installSprocket: false } : state;
  }),
);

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
  on(SETTINGS.APP_LAUNCHED, (state, { payload: time = Date.now() }) => {
    if (!state.appFirstLaunchTime) return { ...state, appFirstLaunchTime: time };
    return state.appSecondLaunchTime ? state : { ...state, appSecondLaunchTime: time };
  }),
);

export const engagements = record<EngagementsState>({
  albums: answered(initial.albums, 'organizeAlbum', ENGAGEMENTS.ALBUMS_TAB_ORGANIZE),
  ddBrdcrmb,
  hamburgerMenu: answered(initial.hamburgerMenu, 'syncCloudStorage', ENGAGEMENTS.HAMBURGER_MENU_SYNC_CLOUD_APP),
  help,
  holidayTheme: answered(initial.holidayTheme, 'holidayEngagementShow', ENGAGEMENTS.HOLIDAY_THEME),
  kinfoldView: answered(initial.kinfoldView, 'postMemory', ENGAGEMENTS.KINFOLD_POST_MEMORY),
  mediaView: answered(initial.mediaView, 'filterPhotosTab', ENGAGEMENTS.PHOTOS_TAB_FILTER_PHOTOS),
  stashwellService: answered(initial.stashwellService, 'stashwellServiceShown', ENGAGEMENTS.STASHWELL_SERVICE),
  poorConnection,
  printWithSprocket,
  siv,
  triggerRules,
});
