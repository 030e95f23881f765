import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useContinuedVideo } from './useContinuedVideo';

interface Props {
  uri: string;
  headers?: Record<string, string>;
  isPlaying: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Plays a video file with sound. */
export function VideoFilePlayer({ uri, headers, isPlaying, style }: Props) {
  const player = useVideoPlayer({ uri, headers });
  const hasEnded = useRef(false);
  useEffect(() => {
    if (!isPlaying) {
      player.pause();
      return undefined;
    }
    // At the end, only browsers would start again with `play`.
    if (hasEnded.current) player.replay();
    else player.play();
    hasEnded.current = false;
    const listener = player.addListener('playToEnd', () => {
      hasEnded.current = true;
    });
    return () => listener.remove();
  }, [player, isPlaying]);
  useContinuedVideo(player, isPlaying);
  return <VideoView player={player} nativeControls={false} playsInline contentFit="contain" style={style} />;
}
