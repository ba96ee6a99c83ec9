import { path } from '../path';

export const getSelectedFileIndex = path('fileSlider', 'selectedFileIndex');
export const getSelectedFileId = path('fileSlider', 'selectedFileId');
export const getAreActionsVisible = path('fileSlider', 'actionsVisible');
/** The record around the flag. */
export const getMediaZoomed = path('fileSlider', 'zoomed');
export const getDocumentInfo = path('fileSlider', 'document', 'selectedFileInfo');

/** Nothing keeps track of the two gestures. */
export const getSwipeActive = () => undefined;
export const getDismissActive = getSwipeActive;

export const getPlayVideoState = path('videoPlayer', 'play');
export const getTranscodedVideoState = path('videoPlayer', 'transcoded');
export const getFullScreenOpen = path('videoPlayer', 'fullScreenOpen');
export const getVideoHDSet = path('videoPlayer', 'hdSet');
