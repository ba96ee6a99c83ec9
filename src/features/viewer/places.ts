import type { ComponentType } from 'react';
import type { SceneKey } from '@/config/sceneKeys';
import type { FileRecord } from '@/store/state/content/records';

interface InteractionsPlaceProps {
  readonly itemInfo: FileRecord;
  readonly onCloseInteractionsView: () => void;
  readonly onDescriptionSet: (text: string) => void;
}

interface FileInfoPlaceProps {
  readonly targetScene: SceneKey | null;
  readonly onTagSelected: (tag: string) => void;
}

/** What features that build on the viewer add to it. The viewer says when each shows. */
interface Places {
  readonly CastButton?: ComponentType;
  /** Lies over the video on show. While a television is connected it brings its own play button. */
  readonly CastPage?: ComponentType<{ readonly file: FileRecord }>;
  /** In the toolbar, while a television is connected. */
  readonly CastControls?: ComponentType;
  readonly PrepareToExport?: ComponentType;
  readonly InteractionsView?: ComponentType<InteractionsPlaceProps>;
  readonly ShowFileInfo?: ComponentType<FileInfoPlaceProps>;
  readonly InstallSprocket?: ComponentType;
  readonly PrintWithSprocket?: ComponentType;
}

export const places: Places = {};

/** Called once by the app, because the viewer cannot import those features. */
export const fillViewerPlaces = (filled: Places) => void Object.assign(places, filled);
