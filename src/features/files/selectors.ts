import { createSelector } from 'reselect';
import { isIOS } from '@/config/checks';
import { AUDIO_SUPPORTED_ANDROID, AUDIO_SUPPORTED_IOS, COMPONENT } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { getCurrentLanguage } from '@/i18n/currentLanguage';
import { getDateFormatted } from '@/i18n/dates';
import { getGetOriginalSource, getGetThumbnailSource } from '@/net/bound';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { getNetworkConnectionType } from '../device/selectors';

type GetThumbnailSource = (id: string) => { readonly uri: string };

/** A file as a row of a list shows it. `fileIdx` is its place among those that the viewer pages through. */
export const getFileRelevantProperties = (
  getThumbnailSource: GetThumbnailSource,
  file: FileRecord,
  fileIdx?: number,
  isSelectMode = false,
) =>
  // A spread with fields after it would take several times as long over the thousands of files of a folder.
  Object.assign({}, file, {
    fileIdx,
    duration: file.video?.duration || null,
    source: file.image || file.video ? getThumbnailSource(file.id) : null,
    formattedDate: file.mTime ? getDateFormatted(file.mTime, COMPONENT.FILE_EXPLORER) : '',
    isFolder: select.isFolder(file.mimeType),
    isItemShared: file.publiclyShared,
    isItemPrivatelyShared: file.privatelyShared,
    isSelectMode,
    family: !!file.family,
  });

export type FileRow = ReturnType<typeof getFileRelevantProperties>;

/** Music that this phone's player can play. */
export const isPlayableAudio = ({ mimeType = '' }: Partial<FileRecord>) =>
  (isIOS ? AUDIO_SUPPORTED_IOS : AUDIO_SUPPORTED_ANDROID).includes(mimeType);

export const isViewable = ({ image, video, mimeType }: FileRecord) =>
  !!video || (!!image && mimeType !== 'application/pdf');

export const getFilesAndFolders = createSelector(
  [select.getValidFilesAndFolders, getGetThumbnailSource, select.getSelectModeVisible, getCurrentLanguage],
  (files, getThumbnailSource, isSelectMode): readonly FileRow[] | null => {
    let viewable = 0;
    return (
      files?.map((file) => {
        const fileIdx = isViewable(file) ? viewable++ : undefined;
        return getFileRelevantProperties(getThumbnailSource, file, fileIdx, isSelectMode);
      }) ?? null
    );
  },
);

/** The texts of an item's information page. */
export function getFileInfoDetails(file?: Partial<FileRecord> | null) {
  if (!file?.id) return {};
  const { video, image, document, cTime, mTime, size, description, name, autoTags } = file;
  const { width, height } = video ?? image ?? {};
  const dateText = (date?: string) => (date ? getDateFormatted(date, COMPONENT.FILE_INFO) : null);
  return {
    cTime: dateText(video?.date || image?.date || document?.creationDate || cTime),
    mTime: dateText(document?.modifyDate || mTime),
    description: description || null,
    dimensions: width && height ? `${height}x${width}` : null,
    name: name || null,
    size: size ? select.getSizeText(size, 2) : null,
    tags: autoTags ?? [],
  };
}

const isFileSliderMounted = () => select.getCurrentSceneName() === sceneKeys.fileSlider;

export const getFileExplorerProps = structured({
  albumsAvailable: select.getAlbumsAvailable,
  autoSearchGroups: select.getAutoSearchGroups,
  autoSearchShow: select.getAutoSearchShow,
  connectionType: getNetworkConnectionType,
  createFolderStartRequest: select.getCreateFolderStartRequest,
  currentDeviceURL: select.getSelectedDeviceURL,
  deleteModalVisible: select.getDeleteModalVisible,
  device: select.getCurrentDeviceObject,
  deviceHeight: select.getDeviceHeight,
  deviceLocalIpAddress: select.getSelectedDeviceLocalIpAddress,
  deviceName: select.getSelectedDeviceName,
  errored: select.getHasFolderErrored,
  fileSliderOpen: (state: RootState) => isFileSliderMounted() && select.getSelectedFileIndex(state) !== null,
  fileSliderSelectedFileIndex: select.getSelectedFileIndex,
  fileSliderTargetScene: select.getFileSliderTargetScene,
  fileSystems: select.getFileSystems,
  files: select.getFiles,
  filesAndFolders: getFilesAndFolders,
  folderId: select.getSelectedFolder,
  folders: select.getFolders,
  getThumbnailOriginalSource: getGetOriginalSource,
  getThumbnailSource: getGetThumbnailSource,
  history: select.getFilesHistory,
  internalDNSName: select.getSelectedDeviceInternalDNSName,
  internalURL: select.getSelectedDeviceInternalUrl,
  isCancelShow: (state: RootState) => !!select.getSearchString(state),
  isCreateFolderVisible: select.getCreateFolderSelected,
  isCurrentItemFileShare: select.getIsCurrentItemFileShare,
  isDbRecovering: select.getIsDbRecovering,
  isDeviceCloudConnected: select.getDeviceCloudConnectedStatus,
  isDeviceMigrating: select.getIsDeviceMigrating,
  isDeviceRebooting: select.getIsDeviceRebootingSelector,
  isDeviceShuttingDown: select.getIsDeviceShuttingDown,
  isFileSliderMounted,
  isFirmwareUpgradeNeededModalVisible: select.getIsFirmwareUpgradeNeededModalVisible,
  isFolderInUSBFileSystem: select.getIsCurrentFolderInUSBFileSystem,
  isFolderPermWrite: select.getIsCurrentFolderPermWrite,
  isFromMediaView: select.getIsFromMediaView,
  isMultiSortAvailable: select.getIsMultiSortAvailable,
  isOffline: select.getIsOffline,
  isOwner: select.getDeviceOwnerAccess,
  isPipEnabled: select.getIsPipEnabled,
  isRoot: select.getIsRoot,
  isSearchActive: select.getSearchActiveState,
  isSearchNoResults: select.getSearchNoResults,
  isSearchPending: select.getSearchPending,
  isSearchRefreshing: select.getSearchRefreshing,
  isSearchRequestsOnGoing: select.getIsAnySearchOnGoing,
  itemsArePrivatelyShared: select.getItemsArePrivatelyShared,
  itemsAreShared: select.getItemsAreShared,
  loading: select.getIsFolderLoading,
  numOfAvailableFilesInSelectMode: select.getNumOfAvailableFilesInSelectMode,
  numberOfSelectedFiles: select.getNumberOfSelectedFiles,
  overflowFileMimeType: select.getSelectedDetailsSingleMime,
  paginationInProcess: select.getIsNextPageLoading,
  prepareToExport: select.getPrepareToExport,
  pullToRefreshVisibilityFiles: select.getPullToRefreshToastVisibilityFiles,
  refreshing: select.getIsFolderRefreshing,
  searchFromPage: select.getSearchFromPage,
  searchString: select.getSearchString,
  searchStringRequested: select.getSearchStringRequested,
  selectModeSingleFileSelected: select.getSelectModeSingleFileSelected,
  selectModeVisible: select.getSelectModeVisible,
  selectedDetailsMultiplyCount: select.getSelectedDetailsMultiplyCount,
  selectedDetailsMultiplyName: select.getSelectedDetailsMultiplyName,
  selectedDetailsSingleIsFolder: select.getSelectedDetailsSingleIsFolder,
  selectedFileIds: select.getSelectedFileIdsAsJS,
  selectedFileSystem: select.getSelectedFileSystem,
  selectedFilesAreImageOrVideo: select.getSelectedFilesAreImageOrVideo,
  selectedFolderName: select.getSelectedFolderName,
  selectedItemsIDPubliclyShared: select.getSelectedItemsIDPubliclyShared,
  someFoldersAreReadOnly: select.getSomeFoldersAreReadOnly,
  someSelectedFilesAreImageOrVideo: select.getSomeSelectedFilesAreImageOrVideo,
  someSelectedFilesAreReadOnly: select.getSomeSelectedFilesAreReadOnly,
  themeColor: select.getThemeColor,
  thresholdSize: select.getThresholdSize,
  title: select.getTitle,
});
