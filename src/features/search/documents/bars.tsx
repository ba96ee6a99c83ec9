// The bands above and below a document.
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import type { IconName } from '@/components/icons/Icon';
import { whenOnline } from '@/components/prompts/showAlert';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { FooterToolbar, FooterToolbarButton } from '@/components/toolbar/FooterToolbar';
import { IS_FILE_INFO } from '@/config/flags';
import type { AskToDelete } from '@/features/files/explorer/confirmations';
import { getCalendarDate } from '@/i18n/dates';
import { type TextKey, t } from '@/i18n/t';
import { fileInfo } from '@/store/actions/content/files';
import { getValidDate } from '@/store/mediaDates';
import { getFileSystems, getIsWriteFilePermission } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { useActions } from '@/store/useActions';
import { askToDeleteDocument, closeDocument, openIn, showMoreMenu, showShareMenu } from './commands';

/**
 * Wrapped once for the module, so each render hands the button the same function.
 */
const close = leading(closeDocument);

/**
 * The safe area goes in as padding and not as an offset, so the dark band reaches the edge of the
 * screen while its content keeps clear of a notch or home indicator. Only the inset of the band's
 * own edge is used, besides left and right.
 */
function Band({ edge, children }: { readonly edge: 'top' | 'bottom'; readonly children: ReactNode }) {
  const { top, right, bottom, left } = useSafeAreaInsets();
  const place = edge === 'top' ? { top: 0, paddingTop: top } : { bottom: 0, paddingBottom: bottom };
  return <View style={[styles.band, place, { paddingLeft: left, paddingRight: right }]}>{children}</View>;
}

/**
 * Without a valid date the middle is empty but still there, so a tap on it keeps toggling the
 * bars. Screen readers and the Tab key skip it.
 */
export function DocumentNavBar({ file, onTap }: { readonly file: FileRecord; readonly onTap: () => void }) {
  const date = getValidDate(file);
  return (
    <Band edge="top">
      <View style={styles.row}>
        <IconButton name="close" color={colors.white} accessibilityLabel={t('close')} onPress={close} />
        <Pressable accessible={false} tabIndex={-1} onPress={onTap} style={styles.middle}>
          {!!date && <BaseText truncate text={getCalendarDate(date)} style={styles.date} />}
        </Pressable>
      </View>
    </Band>
  );
}

/**
 * The text is also the React key of the button, so no two entries offered together may share one.
 */
type Entry = readonly [isOffered: boolean, text: TextKey, icon: IconName, run: () => unknown];

export function DocumentToolBar(props: { readonly file: FileRecord; readonly askToDelete: AskToDelete }) {
  const { file, askToDelete } = props;
  const { onOpenFileInfo } = useActions(fileInfo);
  const isWritable = getIsWriteFilePermission(file, useSelector(getFileSystems));
  const { width } = useWindowDimensions();
  // The width at opening is an upper limit: opened at 390 and turned to 844, the buttons are still
  // measured from 390. Opened at 844 and turned to 390, they shrink to fit.
  const [firstWidth] = useState(width);
  // Divided by four because no more entries than that are offered at once: info and delete exclude
  // each other through the flag. Rounding down keeps four buttons from exceeding the width.
  const buttonWidth = Math.floor((Math.min(firstWidth, width) - space[2]) / 4);

  // Without write permission only opening elsewhere remains, and the info if its flag is on.
  // Delete has a button of its own only when there is no info button.
  const entries: readonly Entry[] = [
    [isWritable, 'share', 'share', () => showShareMenu(file)],
    [IS_FILE_INFO, 'file-info.title', 'info', () => onOpenFileInfo({ fileId: file.id, open: true })],
    [!IS_FILE_INFO && isWritable, 'delete', 'delete', () => askToDeleteDocument(file, askToDelete)],
    [true, 'open-in', 'open-page', () => openIn(file)],
    [isWritable, 'more', 'more', () => showMoreMenu(file, askToDelete)],
  ];

  // The connection is checked at the press and not at the render, so going offline with the bar on
  // screen is noticed. Each entry passes through this check, so a new one needs none of its own.
  return (
    <Band edge="bottom">
      <FooterToolbar darkTheme style={styles.buttons}>
        {entries
          .filter(([isOffered]) => isOffered)
          .map(([, text, icon, run]) => (
            <FooterToolbarButton
              darkTheme
              key={text}
              text={t(text)}
              iconSrc={icon}
              width={buttonWidth}
              onPress={() => whenOnline(run, 'offline-alert-file-slider-actions-text')}
            />
          ))}
      </FooterToolbar>
    </Band>
  );
}

const styles = StyleSheet.create({
  // Dark enough that the text of a page does not run into the captions.
  band: { position: 'absolute', left: 0, right: 0, backgroundColor: 'rgba(0, 0, 0, 0.86)' },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 64, paddingHorizontal: space[1] },
  // The padding is as wide as the close button, and keeps the date in the middle of the screen.
  middle: { flex: 1, alignSelf: 'stretch', justifyContent: 'center', paddingRight: 44, cursor: 'auto' },
  date: { color: colors.white, fontSize: 16, fontWeight: '600', textAlign: 'center' },
  buttons: { justifyContent: 'flex-end', paddingHorizontal: space[1] },
});
