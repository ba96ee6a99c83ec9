/*
 * Reads from the store what concerns the file on show, the video player and casting to a
 * television. The selectors built with path follow their keys from the root state and hand back
 * the stored value itself, or undefined once a key on the way is missing, so a caller has to bring
 * its own default.
 */
import { path } from '../path';

export const getSelectedFileIndex = path('fileSlider', 'selectedFileIndex');
export const getSelectedFileId = path('fileSlider', 'selectedFileId');
export const getAreActionsVisible = path('fileSlider', 'actionsVisible');
/** The record around the flag. */
export const getMediaZoomed = path('fileSlider', 'zoomed');
export const getDocumentInfo = path('fileSlider', 'document', 'selectedFileInfo');

/** Nothing keeps track of the two gestures. */
export const getSwipeActive = () => undefined;
/**
 * The same function under a second name, so it ignores the state as well and yields undefined.
 */
export const getDismissActive = getSwipeActive;

export const getPlayVideoState = path('videoPlayer', 'play');
export const getTranscodedVideoState = path('videoPlayer', 'transcoded');
export const getFullScreenOpen = path('videoPlayer', 'fullScreenOpen');
export const getVideoHDSet = path('videoPlayer', 'hdSet');

export const getChromecastConnected = path('castDeviceInfo', 'chromecastConnected');
export const getChromecastStarting = path('castDeviceInfo', 'chromecastStarting');
export const getConnectedChromecast = path('connectedChromeCastDevice');

/**
 * The whole record, whose progress changes each second while a television plays. A screen that
 * needs one field does better with a narrower selector below, whose result stays equal meanwhile.
 */
export const getCastMediaInfo = path('castMediaInfo');
export const getCastVideo = path('castMediaInfo', 'file');
export const getChromecastMediaLoaded = path('castMediaInfo', 'chromecastMediaLoaded');
export const getChromecastPaused = path('castMediaInfo', 'chromecastPaused');
export const getChromecastProgress = path('castMediaInfo', 'progress');
export const getCastVideoDuration = path('castMediaInfo', 'duration');
export const getIsDirectUri = path('castMediaInfo', 'isDirectUri');

export const getIsFromMediaView = path('chromecastRemote', 'fromMediaView');
export const getCastFileSliderOpen = path('castFileSliderOpen');
export const getChromecastSumoMessage = path('chromecastSumoMessageData', 'message');
export const getChromecastSumoStartTime = path('chromecastSumoMessageData', 'timeStamp');
