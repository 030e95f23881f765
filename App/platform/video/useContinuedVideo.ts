import type { VideoPlayer } from 'expo-video';
import { Platform } from 'react-native';
import { useAppStateListener } from '@/utils/resume/appState';

/** Phones pause videos in the background, Android also during a permission dialog, and never resume them. */
export function useContinuedVideo(player: VideoPlayer, isPlaying = true) {
  useAppStateListener((_, next) => {
    if (isPlaying && next === 'active' && Platform.OS !== 'web') player.play();
  });
}
