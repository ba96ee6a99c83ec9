// Where the wizard stands, and what moves it on. It is kept only while the scene is open; the job lives on the box.
import type { DuplicateFolders } from '@/store/state/content/uploads';

export interface Job {
  readonly location: string;
  /** Unknown for a job that was found running. */
  readonly started?: number;
}

export interface Choice {
  /** Absent until the box has told them. */
  readonly folders?: DuplicateFolders;
  /** Always among the folders on show: what the person cannot see must not lose files. */
  readonly chosenIds: readonly string[];
  /** What is no duplicate moves into the backup folder. */
  readonly isMoveEnabled: boolean;
}

interface Wizard extends Choice {
  readonly stage: 'start' | 'learnMore' | 'selectFolders' | 'confirmation' | 'progress' | 'cancel';
  readonly isLoading: boolean;
  readonly hasFailed: boolean;
  /** The box has been asked to start a job, and has not answered yet. */
  readonly isStarting: boolean;
  readonly job?: Job;
}

export type WizardEvent =
  | { readonly type: 'next' | 'back' | 'retry' | 'cutOff' | 'failed' | 'noJob' | 'moveToggled' }
  | { readonly type: 'starting' | 'withdrawn' | 'startFailed' }
  | { readonly type: 'foldersRead'; readonly folders: DuplicateFolders }
  | { readonly type: 'folderToggled'; readonly id: string }
  | { readonly type: 'jobFound' | 'jobStarted'; readonly job: Job };

const NO_CHOICE: Choice = { folders: undefined, chosenIds: [], isMoveEnabled: true };

export const OPENED: Wizard = { ...NO_CHOICE, stage: 'start', isLoading: true, hasFailed: false, isStarting: false };

type Steps = Partial<Record<Wizard['stage'], Partial<Wizard>>>;

const NEXT: Steps = {
  start: { stage: 'learnMore' },
  learnMore: { stage: 'selectFolders' },
  selectFolders: { stage: 'confirmation' },
  progress: { stage: 'cancel' },
};

const BACK: Steps = {
  learnMore: { stage: 'start' },
  selectFolders: { stage: 'learnMore', ...NO_CHOICE },
  confirmation: { stage: 'selectFolders' },
};

export const canGoBack = ({ stage }: Wizard) => stage in BACK;

function changesOf({ stage, chosenIds, isMoveEnabled, job }: Wizard, event: WizardEvent): Partial<Wizard> | undefined {
  switch (event.type) {
    case 'next':
      return NEXT[stage];
    case 'back':
      return BACK[stage];
    case 'retry':
      return { stage: 'start', hasFailed: false, ...NO_CHOICE };
    // The pages of a job ask the box anew when they show again. On those before, one may have begun unheard: it is looked for.
    case 'cutOff':
      return { hasFailed: false, ...(stage in BACK && { stage: 'start', ...NO_CHOICE }) };
    case 'failed':
      return { isLoading: false, hasFailed: true };
    case 'noJob':
      return { isLoading: false };
    case 'jobFound': {
      // The answer may come late, and must not take back a cancellation.
      if (stage === 'cancel') return undefined;
      return { stage: 'progress', isLoading: false, job: job?.location === event.job.location ? job : event.job };
    }
    case 'foldersRead': {
      const shown = event.folders.otherABFolders.map(({ id }) => id);
      return { folders: event.folders, chosenIds: chosenIds.filter((id) => shown.includes(id)) };
    }
    case 'folderToggled': {
      const others = chosenIds.filter((id) => id !== event.id);
      return { chosenIds: others.length < chosenIds.length ? others : [...others, event.id] };
    }
    case 'moveToggled':
      return { isMoveEnabled: !isMoveEnabled };
    case 'starting':
      return { isStarting: true };
    case 'withdrawn':
      return { isStarting: false };
    case 'startFailed':
      return { isStarting: false, hasFailed: true };
    case 'jobStarted':
      return { stage: 'progress', isStarting: false, job: event.job };
  }
}

export const advance = (wizard: Wizard, event: WizardEvent): Wizard => ({ ...wizard, ...changesOf(wizard, event) });
