import { useCallback, useContext, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { LightStatusBar } from '@/components/page/LightStatusBar';
import { Page } from '@/components/page/Page';
import { showAlert, whenOnline } from '@/components/prompts/showAlert';
import { LargeLabel } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { useOnChange } from '@/components/useOnChange';
import { APP_STATE, VIDEO_STARTED_PLAYBACK_ERROR } from '@/config/constants';
import { sceneKeys } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import * as nav from '@/navigation/nav';
import { RouteContext } from '@/navigation/screens';
import { hasTokenEnded, refreshIfExpired, renewIfExpired } from '@/net/http/tokens';
import { Sound } from '@/platform/playback';
import type { PlaybackHandle, Progress } from '@/platform/playback/types';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { memory } from '@/store/memory';
import { getCurrentAppState, getFiles, getFullScreenOpen, getIsOnline, getPlayVideoState } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { useMore } from '../state/more';
import { ControlRow } from '../video/controls';
import { VideoLoader } from '../video/parts';
import { report } from './analytics';
import { Buttons, Switch } from './buttons';
import { getFolderEntries, getPlaylist, getTrackOf, type Track } from './playlist';
import * as moves from './queue';
import { Cover, Playlist } from './views';

/** How many entries of the folder are to be known beyond the track that plays. */
const AHEAD = 1000;
/** One damaged song does not end an album, but so many in a row say that something else is wrong. */
const MOST_PASSED_OVER = 10;

const close = () => nav.close(sceneKeys.audioPlayer);

/** For what has to be loaded. Without a network the track on its way goes on for as long as the phone has something of it. */
const whenLoadable = (run: () => void) => whenOnline(run, 'offline-alert-universal');

const getIsFilmPlaying = (state: RootState) => getFullScreenOpen(state) && getPlayVideoState(state);

/** Where the last player was, by the key of its route. Its screen may be drawn anew while it is open, and then goes on. */
const last = memory<{ readonly key?: string; readonly queue?: moves.Queue }>(() => ({}));

function useQueue(tracks: readonly Track[], begin: () => moves.Queue) {
  const { key } = useContext(RouteContext);
  const [queue, setQueue] = useState(() => {
    const held = last.current.key === key && last.current.queue;
    // The token in their addresses may be another by now.
    return held ? moves.reload(moves.updatePlaylist(held, tracks)) : begin();
  });
  useEffect(() => {
    last.current = { key, queue };
  }, [key, queue]);
  return [queue, setQueue] as const;
}

/** Plays the music of a folder, from the track that was chosen. */
export function AudioPlayer({ params }: { readonly params?: { readonly selectedFile?: FileRecord } }) {
  const file = params?.selectedFile;
  useEffect(() => (file ? report.play(file) : close()), [file]);
  return (
    <Page background="dark">
      <LightStatusBar />
      {file && <AudioPlayerView file={file} />}
    </Page>
  );
}

function AudioPlayerView({ file }: { readonly file: FileRecord }) {
  const tracks = useSelector(getPlaylist);
  const trackOf = useSelector(getTrackOf);
  const [queue, setQueue] = useQueue(tracks, () => moves.startQueue(tracks, trackOf(file)));
  const { track, source, isPaused } = queue;
  const [loadedSource, setLoadedSource] = useState<object>();
  const isLoaded = loadedSource === source;
  const [isBuffering, setIsBuffering] = useState(false);
  const [seekingTo, setSeekingTo] = useState<number>();
  const [showsList, setShowsList] = useState(false);
  const sound = useRef<PlaybackHandle>(null);
  /** How many tracks in a row. */
  const passedOver = useRef(0);

  const entries = useSelector(getFolderEntries);
  const place = useMemo(() => entries.findIndex(({ id }) => id === track.id), [entries, track.id]);
  // Only who shuffles or sees the playlist needs the whole folder: thousands of photos may lie beside a song.
  useMore(!!queue.shuffled || showsList || entries.length - place < AHEAD, entries, track.id);
  useOnChange(tracks, () => setQueue((now) => moves.updatePlaylist(now, tracks)));
  // A track that plays well goes on from the address that it has. One that is paused changes it unheard.
  const isOnline = useSelector(getIsOnline);
  const hasMoved = isOnline && source.uri !== track.source;
  const isDry = isPaused || !isLoaded || isBuffering;
  if (hasMoved && isDry) setQueue(moves.readdress);
  // While the app is away nobody else asks the box, and the next track would come with a token that has run out.
  const minute = Math.floor(queue.position / 60);
  useEffect(refreshIfExpired, [track.id, minute]);
  // However it is left, the back button included.
  const onLeave = useEffectEvent(() => report.close(queue));
  useEffect(() => () => onLeave(), []);

  const choose = useCallback((chosen: Track) => whenLoadable(() => setQueue((now) => moves.choose(now, chosen))), []);
  const setPaused = (wish: boolean) => setQueue((now) => moves.setPaused(now, wish));
  // A notification may lead from the music to a film, and an iPhone would play both.
  useOnChange(useSelector(getIsFilmPlaying), (isPlaying) => isPlaying && setPaused(true));

  const skip = (step: 1 | -1) =>
    whenLoadable(() => {
      report.skip(step > 0);
      setQueue((now) => moves.skip(now, step));
    });

  function seek(position: number) {
    report.seek(queue, position);
    sound.current?.seek(position);
    setSeekingTo(undefined);
    // Without a network the phone may have that place, and no other address can be loaded.
    setQueue((now) => (isOnline ? moves.readdress({ ...now, position }) : { ...now, position }));
  }

  function change(move: (now: moves.Queue) => moves.Queue, tell: (next: moves.Queue) => void) {
    const next = move(queue);
    tell(next);
    setQueue(next);
  }

  function toggleList() {
    if (!showsList) report.playlistOpen(queue);
    setShowsList(!showsList);
  }

  function onProgress(progress: Progress) {
    const [position, duration] = [Math.floor(progress.currentTime), Math.round(progress.duration) || queue.duration];
    if (isLoaded && (position !== queue.position || duration !== queue.duration))
      setQueue((now) => (now.source === source ? { ...now, position, duration } : now));
  }

  /** That a token has run out says nothing about the track, which is loaded again with the next one. */
  async function untilRenewed() {
    setLoadedSource(undefined);
    await renewIfExpired();
    const move = hasTokenEnded() ? moves.lose : moves.reload;
    // By now another track may play, or this one from its new address.
    setQueue((now) => (now.source === source ? move(now) : now));
  }

  /** Whether the line has failed, and not the track. */
  function isOfLine(message: string) {
    // The box may be reached another way in a moment.
    if (!isOnline || message === VIDEO_STARTED_PLAYBACK_ERROR) return true;
    // What has played before can be played, unless the song is gone.
    const isGone = !file.network && !getFiles(store.getState()).has(track.id);
    return !isLoaded && source.startAt > 0 && !isGone;
  }

  /** Without a network the press has told why it does not begin. A toast would wait until the app is opened again. */
  function tellOfLine() {
    const isAwaited = !isLoaded && !isPaused;
    const isSeen = getCurrentAppState(store.getState()) !== APP_STATE.BACKGROUND;
    if (isOnline && isAwaited && isSeen) store.dispatch(ui.onUnsupportedVideoOrAudio(t('something-went-wrong')));
  }

  function onLoad() {
    passedOver.current = 0;
    setLoadedSource(source);
  }

  function onError(message: string) {
    if (hasMoved) return setQueue(moves.readdress);
    if (hasTokenEnded()) return void untilRenewed();
    const isLine = isOfLine(message);
    if (!isLine && queue.hasFollowed && ++passedOver.current <= MOST_PASSED_OVER) return setQueue(moves.finish);
    setQueue(moves.lose);
    if (isLine) return tellOfLine();
    const texts = { title: t('audio-player-error-title'), message: t('audio-player-error-message') };
    showAlert({ ...texts, noCancelButton: true, action: close });
  }

  return (
    <>
      <Sound
        ref={sound}
        source={source}
        title={track.title}
        paused={isPaused}
        onLoad={onLoad}
        onProgress={onProgress}
        onBuffer={setIsBuffering}
        onPausedOutside={setPaused}
        onEnd={() => setQueue(moves.finish)}
        onError={onError}
      />
      <View style={styles.top}>
        <IconButton name="close" color={colors.white} accessibilityLabel={t('close')} onPress={leading(close)} />
        <Switch icon="playlist" label={t('player.playlist')} isOn={showsList} onPress={toggleList} />
      </View>
      <View style={styles.column}>
        <View style={styles.face}>
          {showsList ? <Playlist tracks={tracks} currentId={track.id} onChoose={choose} /> : <Cover track={track} />}
          <VideoLoader isLoading={!isPaused && (!isLoaded || isBuffering)} />
        </View>
        <LargeLabel text={track.title} role="heading" linesNumber={2} style={styles.title} />
        <ControlRow
          duration={queue.duration}
          progress={seekingTo ?? queue.position}
          onSeekStart={setSeekingTo}
          onSeek={seek}
        />
        <Buttons
          queue={queue}
          onShuffle={() => change(moves.toggleShuffle, report.shuffle)}
          onSkip={skip}
          onPlay={() => (queue.isStale ? whenLoadable(() => setPaused(false)) : setPaused(!isPaused))}
          onRepeat={() => change(moves.cycleRepeat, report.repeat)}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  column: { flex: 1, width: '100%', maxWidth: 640, alignSelf: 'center', paddingHorizontal: 8 },
  top: { flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 4, paddingHorizontal: 8 },
  face: { flex: 1 },
  title: { margin: 16, color: colors.white, fontWeight: '600', textAlign: 'center' },
});
