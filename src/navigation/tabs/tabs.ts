import type { Edition } from '@/config/build';
import type { TAB_ICONS } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import type { SceneKey } from '@/config/sceneKeys';
import type { TextKey } from '@/i18n/t';

interface Tab<Key extends SceneKey> {
  readonly key: Key;
  readonly editions: readonly Edition[];
  readonly icon: keyof typeof TAB_ICONS;
  readonly title: TextKey;
  /** What a screen reader calls it. */
  readonly label: TextKey;
}

const ofThisEdition = <Key extends SceneKey>(tabs: readonly Tab<Key>[]) =>
  tabs.filter(({ editions }) => editions.includes(PROJECT_TYPE));

const ALL: readonly Edition[] = ['ulo', 'crh', 'pvo'];

/** The tabs from left to right. The app opens on the first. What a press does besides is in `TabBar.tsx`. */
// biome-ignore format: a table
export const TABS = ofThisEdition([
  { key: 'activity',  editions: ['ulo'],        icon: 'family', title: 'activity-page-title', label: 'Family-tab-tabBar' },
  { key: 'activity',  editions: ['crh', 'pvo'], icon: 'files',  title: 'files-page-title',    label: 'Family-tab-tabBar' },
  { key: 'mediaView', editions: ALL,            icon: 'photos', title: 'photos-page-title',   label: 'Media-tab-tabbar' },
  { key: 'albumsTab', editions: ALL,            icon: 'album',  title: 'media-tabs.albums',   label: 'Albums-tab-tabbar' },
]);

export type TabKey = (typeof TABS)[number]['key'];

export const isTab = (scene?: string | null): scene is TabKey => TABS.some(({ key }) => key === scene);
