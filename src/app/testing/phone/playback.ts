// For tests: a player that loads nothing, and says what the test lets it say.
import { useEffect, useImperativeHandle } from 'react';
import type { PlaybackProps } from '@/platform/playback/types';

export function createPlayback() {
  const player = {
    /** What the player on screen has been given, its listeners included. */
    current: undefined as PlaybackProps | undefined,
    /** Every source so far, and every position that it was moved to. */
    loads: [] as PlaybackProps['source'][],
    seeks: [] as number[],
    /** Whoever keeps other apps from going on with their music. */
    holders: 0,
  };

  function Surface(props: PlaybackProps) {
    useImperativeHandle(props.ref, () => ({ seek: (seconds) => void player.seeks.push(seconds) }));
    useEffect(() => void player.loads.push(props.source), [props.source]);
    useEffect(() => {
      player.current = props;
      return () => {
        player.current = undefined;
      };
    });
    return null;
  }

  function useSoundOfPhone() {
    useEffect(() => {
      player.holders++;
      return () => void player.holders--;
    }, []);
  }

  return {
    player,
    facility: {
      VideoSurface: Surface,
      Sound: Surface,
      mayPlayType: () => true,
      addressOfClip: String,
      useSoundOfPhone,
    },
  };
}
