import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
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
  useEffect(() => {
    if (isPlaying) player.play();
    else player.pause();
  }, [player, isPlaying]);
  useContinuedVideo(player, isPlaying);
  return <VideoView player={player} nativeControls={false} contentFit="contain" style={style} />;
}
