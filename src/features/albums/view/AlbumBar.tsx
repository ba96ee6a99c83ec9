// The bar above an album, in each of its modes.
import { IconButton } from '@/components/button/IconButton';
import { BarTextButton, NavigationBar } from '@/components/page/NavigationBar';
import { t } from '@/i18n/t';
import { useHardwareBack } from '@/navigation/screens';

interface ViewProps {
  readonly testID?: string;
  /** Given once the album's own has scrolled away. */
  readonly title?: string;
  readonly onClose: () => void;
  readonly onMenu?: () => void;
}

export const ViewBar = ({ onClose, onMenu, ...bar }: ViewProps) => (
  <NavigationBar
    {...bar}
    noBorder
    repeatsTitle
    left={<IconButton name="back" accessibilityLabel={t('albums-back')} testID="albums-back" onPress={onClose} />}
    right={
      onMenu && <IconButton name="more" accessibilityLabel={t('button-to-open-options-for-album')} onPress={onMenu} />
    }
  />
);

/** With a number of files it is the bar of select mode, else that of cover mode. */
export function EditBar({ selected, onLeave }: { readonly selected?: number; readonly onLeave: () => void }) {
  useHardwareBack(onLeave);
  const count =
    selected === 1
      ? t('select-mode-title-item-selected')
      : t('select-mode-title-items-selected', { numberOfSelectedFiles: selected ?? 0 });
  return (
    <NavigationBar
      noBorder
      title={selected === undefined ? t('select-photo') : count}
      left={<IconButton name="close" accessibilityLabel={t('close')} onPress={onLeave} />}
    />
  );
}

/** Before and after the choice of a cover it is empty, and only keeps the list in its place. */
export const CreationBar = ({ onCancel }: { readonly onCancel?: () => void }) => (
  <NavigationBar
    noBorder
    title={onCancel && t('select-cover-photo')}
    left={onCancel && <BarTextButton text={t('cancel')} testID="albums-back" onPress={onCancel} />}
  />
);
