import { type SyntheticEvent, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { VIDEO_STARTED_PLAYBACK_ERROR } from '@/config/constants';
import type { AddressOfClip, MayPlayType, PlaybackProps, SoundProps, UseSoundOfPhone } from './types';

type MediaEvent = SyntheticEvent<HTMLMediaElement>;

export const mayPlayType: MayPlayType = (mimeType) => document.createElement('video').canPlayType(mimeType) !== '';

export const addressOfClip: AddressOfClip = String;

export const useSoundOfPhone: UseSoundOfPhone = () => {};

/** What `<video>` and `<audio>` have in common. */
function useElement({ source, paused, ref, ...told }: PlaybackProps) {
  const element = useRef<HTMLVideoElement>(null);
  const onPausedOutside = useEffectEvent(told.onPausedOutside);

  useImperativeHandle(ref, () => ({
    seek(seconds) {
      if (element.current) element.current.currentTime = seconds;
    },
  }));

  useEffect(() => {
    const media = element.current as HTMLMediaElement;
    media.src = source.uri;
    media.currentTime = source.startAt;
    // An element that is merely dropped keeps its connection, and the box would go on transcoding.
    return () => {
      media.removeAttribute('src');
      media.load();
    };
  }, [source]);

  // Every new source begins paused.
  useEffect(() => {
    const media = element.current as HTMLMediaElement;
    if (paused) media.pause();
    // A browser may want a press before it makes a sound. Any other failure comes as an event too.
    else media.play().catch(({ name }: Error) => name === 'NotAllowedError' && onPausedOutside(true));
  }, [paused, source]);

  const onPlayOrPause = ({ currentTarget: media }: MediaEvent) => {
    if (media.paused !== paused && media.readyState > 0 && !media.ended && !media.error)
      told.onPausedOutside(media.paused);
  };

  return {
    ref: element,
    preload: 'auto',
    onLoadedData: () => told.onLoad(),
    onWaiting: () => told.onBuffer(true),
    onCanPlay: () => told.onBuffer(false),
    onPlay: onPlayOrPause,
    onPause: onPlayOrPause,
    onEnded: () => told.onEnd(),
    onTimeUpdate: ({ currentTarget: { currentTime, buffered, duration } }: MediaEvent) =>
      told.onProgress({
        currentTime,
        playableDuration: buffered.length > 0 ? buffered.end(buffered.length - 1) : 0,
        duration: Number.isFinite(duration) ? duration : 0,
      }),
    onError({ currentTarget: { error } }: MediaEvent) {
      // Before the start a browser reports a dead line as a format that it does not know.
      if (error) told.onError(error.code === error.MEDIA_ERR_NETWORK ? VIDEO_STARTED_PLAYBACK_ERROR : error.message);
    },
  };
}

const FILL = { position: 'absolute', width: '100%', height: '100%', pointerEvents: 'none' } as const;

/** Fills its parent, and takes no touches. */
export const VideoSurface = (props: PlaybackProps) => (
  <video {...useElement(props)} playsInline muted={props.muted} style={FILL} />
);

export const Sound = (props: SoundProps) => <audio {...useElement(props)} title={props.title} />;
