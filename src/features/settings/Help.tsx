import { useState } from 'react';
import { useSelector } from 'react-redux';
import { openURL } from '@/components/links/openURL';
import { showAlert } from '@/components/prompts/showAlert';
import { SettingPageItem } from '@/components/settings/SettingPageItem';
import { isAndroid } from '@/config/checks';
import {
  CIRROVA_FEEDBACK_LINK,
  HELP_CENTER_LINK,
  HELP_CENTER_LINK_PVO_STREVON,
  PVO_COMMON_QUESTIONS_LINK,
  PVO_COMMON_QUESTIONS_LINK_STREVON,
  PVO_USER_MANUAL_LINK,
  PVO_USER_MANUAL_LINK_STREVON,
} from '@/config/constants';
import { IS_PVO, IS_STREVON, IS_ULO } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { type PromptName, PromptView } from '@/features/engagements/prompts';
import { type TextKey, t } from '@/i18n/t';
import { close, navToScene, navToSceneCb } from '@/navigation/nav';
import { actions } from '@/store/actions';
import { getIsOnline } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import { Group, ListPage } from './lists';

const product = { productName: DEFAULT_DEVICE_NAME };

const LINKS: readonly (readonly [TextKey, string])[] = IS_STREVON
  ? [
      ['user-manual', PVO_USER_MANUAL_LINK_STREVON],
      ['common-questions', PVO_COMMON_QUESTIONS_LINK_STREVON],
      ['help-center', HELP_CENTER_LINK_PVO_STREVON],
    ]
  : [
      ['user-manual', PVO_USER_MANUAL_LINK],
      ['common-questions', PVO_COMMON_QUESTIONS_LINK],
      ['help-center', HELP_CENTER_LINK],
      ['give-feedback', CIRROVA_FEEDBACK_LINK],
    ];

const TIPS: readonly (readonly [TextKey, () => void])[] = [
  ['help.import-desktop', navToSceneCb.getDesktopApp],
  ['help.import-cloud', () => navToScene('syncCloudStorage', { scene: 'syncCloudStorage' })],
  ['help.organize-albums', () => navToScene('organizeAlbums', { scene: 'organizeAlbums', fromHelpPage: true })],
  ['help.filter-photos', () => navToScene('photosTabFilterPhotos', { scene: 'photosTabFilterPhotos' })],
];

const leave = () => close('help');

/** On pvo links to the maker's pages; elsewhere the way to short introductions. */
export function Help() {
  const [showsFeatures, setShowsFeatures] = useState(false);
  if (showsFeatures) return <FeatureIntroductions onBack={() => setShowsFeatures(false)} />;
  return (
    <ListPage closeButton isPlain={IS_PVO} title={t(IS_PVO ? 'help-and-feedback' : 'help.header')} onBack={leave}>
      {IS_PVO ? (
        LINKS.map(([text, link]) => (
          <SettingPageItem key={text} actionItem heading={t(text)} onPress={() => openURL(link)} />
        ))
      ) : (
        <Group title={t('help.how-to-use-device', product)}>
          <SettingPageItem
            actionItem
            heading={t('help.feature-introductions')}
            onPress={() => setShowsFeatures(true)}
          />
        </Group>
      )}
    </ListPage>
  );
}

function FeatureIntroductions({ onBack }: { readonly onBack: () => void }) {
  const { onHelpPageEngagementOpened } = useActions(actions.engagements);
  const { onShowChooseImportSource } = useActions(actions.importItems);
  const isOnline = useSelector(getIsOnline);
  const [shown, setShown] = useState<PromptName>();

  function show(name?: PromptName) {
    setShown(name);
    if (isAndroid) onHelpPageEngagementOpened(!!name);
  }
  const closePrompt = () => show();

  function goToPhotos() {
    closePrompt();
    navToScene('mediaView');
  }
  function postMemory() {
    if (!isOnline) {
      return showAlert({ title: t('no-internet'), message: t('offline-alert-add-memory-text'), noCancelButton: true });
    }
    closePrompt();
    navToScene('activity');
    onShowChooseImportSource();
  }

  return (
    <>
      <ListPage title={t('help.feature-introductions')} onBack={onBack}>
        <Group>
          {TIPS.map(([text, open]) => (
            <SettingPageItem key={text} heading={t(text)} onPress={open} />
          ))}
          <SettingPageItem heading={t('help.add-description')} onPress={() => show('addDescription')} />
          {IS_ULO && (
            <SettingPageItem heading={t('family-tab.post-to-kinfold')} onPress={() => show('kinfoldPostMemory')} />
          )}
        </Group>
      </ListPage>
      {shown === 'addDescription' && (
        <PromptView name={shown} acceptText={t('help.go-to-photos')} onAccept={goToPhotos} onDismiss={closePrompt} />
      )}
      {shown === 'kinfoldPostMemory' && <PromptView name={shown} onAccept={postMemory} onDismiss={closePrompt} />}
    </>
  );
}
