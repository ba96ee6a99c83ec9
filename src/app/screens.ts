import type { ComponentType } from 'react';
import { FullScreenSpinner } from '@/components/page/Spinner';
import type { SceneKey } from '@/config/sceneKeys';
import { LandingPage } from '@/features/landing/LandingPage';
import { AppLanguagePage } from '@/features/settings/AppLanguagePage';
import { MediaPageTab } from '@/features/timeline/MediaPageTab';
import { EndUserLicenseAgreement } from '@/legal/licence/EndUserLicenseAgreement';
import { HistoryPathDropdown } from '@/navigation/path/HistoryPathDropdown';
import { SplashScreen } from './account/SplashScreen';
import { Toast } from './overlays/Toast';

/** The screen of each scene. A scene without one shows a placeholder. */
export const screens: { readonly [Scene in SceneKey | 'toast']?: ComponentType } = {
  fullScreenSpinner: FullScreenSpinner,
  historyPathDropdown: HistoryPathDropdown,
  toast: Toast,
  splash: SplashScreen,
  endUserLicenseAgreement: EndUserLicenseAgreement,
  landing: LandingPage,
  mediaView: MediaPageTab,
  appLanguagePage: AppLanguagePage,
};
