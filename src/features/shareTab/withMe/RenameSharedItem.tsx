import { useState } from 'react';
import { useSelector } from 'react-redux';
import { RenameScreen } from '@/features/files/naming/FileRename';
import { t } from '@/i18n/t';
import { useSceneClosed } from '@/navigation/screens';
import { sharedWithMe } from '@/store/actions/content/shareTab';
import { getSWMFilesInfo, getSWMItemIdToRename, isFolder } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { SharedPicture } from './SharedWithMeRow';

const getChosen = (state: RootState) => getSWMFilesInfo(state)[getSWMItemIdToRename(state)];

/** Renames the item of somebody else's box that was chosen for it. */
export function RenameSharedItem() {
  const { onRenameSharedItem, onClearSharedItemId } = useActions(sharedWithMe);
  const [item] = useState(useSelector(getChosen));
  useSceneClosed(onClearSharedItemId);
  return (
    <RenameScreen
      keepsBlanks
      testID="rename-shared-item"
      item={item ?? {}}
      title={t(isFolder(item?.mimeType) ? 'rename-folder' : 'rename-file')}
      picture={<SharedPicture item={item ?? {}} />}
      onSubmit={(newName) => item && onRenameSharedItem({ itemId: item.id, newName })}
    />
  );
}
