/*
 * Reads the state of casting: the connection to a Chromecast, the media that plays there, and the
 * controls and message shown for it. These are several slices at the top of the state, not one.
 */
import { path } from '../path';

export const getChromecastConnected = path('castDeviceInfo', 'chromecastConnected');
export const getChromecastStarting = path('castDeviceInfo', 'chromecastStarting');
export const getConnectedChromecast = path('connectedChromeCastDevice');

/**
 * The whole record, progress included; the selectors below give single fields, so their readers
 * need not depend on the rest.
 */
export const getCastMediaInfo = path('castMediaInfo');
export const getChromecastMediaLoaded = path('castMediaInfo', 'chromecastMediaLoaded');
export const getChromecastPaused = path('castMediaInfo', 'chromecastPaused');
export const getChromecastProgress = path('castMediaInfo', 'progress');
export const getCastVideoDuration = path('castMediaInfo', 'duration');
export const getIsDirectUri = path('castMediaInfo', 'isDirectUri');

export const getIsFromMediaView = path('chromecastRemote', 'fromMediaView');
export const getCastFileSliderOpen = path('castFileSliderOpen');
export const getChromecastSumoMessage = path('chromecastSumoMessageData', 'message');
export const getChromecastSumoStartTime = path('chromecastSumoMessageData', 'timeStamp');
