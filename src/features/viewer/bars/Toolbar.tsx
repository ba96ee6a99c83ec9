import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { IconName } from '@/components/icons/Icon';
import { whenOnline } from '@/components/prompts/showAlert';
import { FooterToolbar, FooterToolbarButton } from '@/components/toolbar/FooterToolbar';
import { IS_FILE_INFO, IS_PVO, SHOW_TAGS } from '@/config/flags';
import { getCanSaveToCameraRoll, onSaveToCameraRollUtil, SAVE_TEXT } from '@/features/files/copies/offers';
import { type TextKey, t } from '@/i18n/t';
import { store } from '@/store/access';
import { chromecast } from '@/store/actions/content/viewer';
import { started } from '@/store/requests/outcomes';
import { underWay } from '@/store/requests/phases';
import * as select from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { UI } from '@/store/types/app/ui';
import { accepts } from '@/store/workflows/watch';
import * as item from '../actions/itemActions';
import { places } from '../places';
import type { OnShow } from '../state/onShow';
import { Bar } from './Bar';
import { DescriptionRow, HdRow, Tags } from './rows';

interface ToolbarProps {
  readonly onShow: OnShow;
  readonly ask: item.Ask;
}

/** What is known of the item on show, and what can be done with it. What others share has no buttons. */
export function Toolbar({ onShow, ask }: ToolbarProps) {
  const isCasting = useSelector(select.getChromecastConnected);
  const isSharedByMe = useSelector(select.getIsSharedByMeTab);
  const hasTags = useSelector(select.isTaggingAvailable) && SHOW_TAGS && onShow.isImage;
  const isShareSection = onShow.isOfOthers || (onShow.shareTabOpened && !(IS_PVO && isSharedByMe));

  return (
    <Bar edge="bottom">
      <View style={styles.column}>
        {onShow.isVideo && !isCasting && <HdRow file={onShow.file} />}
        {onShow.isVideo && isCasting && places.CastControls && <places.CastControls />}
        <DescriptionRow onShow={onShow} isShareSection={isShareSection} />
        {!isShareSection && hasTags && <Tags tags={onShow.file.autoTags} />}
        {!isShareSection && <Buttons onShow={onShow} ask={ask} />}
      </View>
    </Bar>
  );
}

/** The last answer stands until the next has come, or the buttons would jump at every turn of the page. */
function useCanSave(file: FileRecord) {
  const [answer, setAnswer] = useState({ id: '', canSave: false });
  useEffect(() => {
    let isWanted = true;
    getCanSaveToCameraRoll(file).then((canSave) => isWanted && setAnswer({ id: file.id, canSave }));
    return () => {
      isWanted = false;
    };
  }, [file]);
  return answer;
}

const asksForLink = accepts(started({ activity: UI.GET_LINK_PRESSED, path: '' }));

/** A link counts as an open sheet from the press on. Until it has its address, nothing lies over the buttons. */
const isSheetOpen = () =>
  select.getIsShareActionSheetVisible(store.getState()) && ![...underWay].some((request) => asksForLink(request));

const guarded = (run: () => unknown) => () =>
  whenOnline(() => isSheetOpen() || run(), 'offline-alert-file-slider-actions-text');

type Entry = readonly [isOffered: boolean, text: TextKey, icon: IconName, onPress: () => void];

function Buttons({ onShow, ask }: ToolbarProps) {
  const { file, isWritable, isPhotoOrVideo } = onShow;
  const albumsAvailable = useSelector(select.getAlbumsAvailable);
  const saving = useCanSave(file);

  function addToAlbum() {
    guarded(() => item.addToAlbum(onShow))();
    const state = store.getState();
    if (select.getIsOnline(state) && select.getChromecastConnected(state)) {
      store.dispatch(chromecast.onChromeCastFileSliderOpenStatus());
    }
  }
  const share = guarded(() => item.showShareSheet(onShow));
  const remove = guarded(() => item.askToDelete(onShow, ask));
  const save = () => saving.id === file.id && onSaveToCameraRollUtil({ item: file });
  const more = () => select.getFullScreenOpen(store.getState()) || guarded(() => item.showMoreSheet(onShow, ask))();

  const entries: readonly Entry[] = [
    [isWritable, 'share', isPhotoOrVideo ? 'share-photos' : 'share', share],
    [!!albumsAvailable && isPhotoOrVideo && !file.network, 'album-add-to-existing', 'add-to-album', addToAlbum],
    [IS_FILE_INFO && !isWritable, 'file-info.title', 'info', guarded(() => item.openFileInfo(onShow))],
    [IS_PVO && isWritable, onShow.isInAlbum ? 'remove-album-btn' : 'delete', 'delete', remove],
    [!isPhotoOrVideo || !isWritable, 'open-in', 'open-page', guarded(() => item.openIn(onShow))],
    [saving.canSave, SAVE_TEXT, 'save', save],
    [isWritable, 'more', 'more', more],
  ];

  return (
    <View role="group" aria-label={t('toolbar-action-sheet')} testID={t('toolbar-action-sheet')}>
      <FooterToolbar darkTheme>
        {entries.map(
          ([isOffered, text, icon, onPress]) =>
            isOffered && <FooterToolbarButton darkTheme key={text} text={t(text)} iconSrc={icon} onPress={onPress} />,
        )}
      </FooterToolbar>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignSelf: 'center', width: '100%', maxWidth: 720 },
});
