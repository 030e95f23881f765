import { StyleSheet, View } from 'react-native';
import { ResizedImage } from '@/components/kit/image';
import { featureColors } from '@/components/theme';
import { VideoFilePlayer } from '@/platform/video/VideoFilePlayer';
import { YoutubePlayer } from '@/platform/video/YoutubePlayer';
import { PLAYER_ORIGIN } from '@/platform/video/youtubePlayerUrl';
import { settings } from '@/services/http/settings';
import { provideEmbeddedHeaders, youtubeIdOf } from './youtube';

interface Props {
  /** The video's preview image. */
  image: string;
  videoUrl: string;
  /** Whether the video is in view. It only plays then. */
  isCurrentIndex: boolean;
}

/** A video among a product's images. */
export function DetailVideoModule({ image, videoUrl, isCurrentIndex }: Props) {
  const videoId = youtubeIdOf(videoUrl);
  return (
    <View style={styles.slide}>
      <ResizedImage source={{ uri: image }} resizeMode="contain" style={StyleSheet.absoluteFill} />
      {videoId ? (
        <View style={styles.frame}>
          <YoutubePlayer
            videoId={videoId}
            title={videoId}
            isPlaying={isCurrentIndex}
            headers={provideEmbeddedHeaders(PLAYER_ORIGIN, 'iframe')}
          />
        </View>
      ) : (
        <VideoFilePlayer
          uri={videoUrl}
          headers={{ 'User-Agent': settings.userAgent }}
          isPlaying={isCurrentIndex}
          style={styles.film}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  slide: { flex: 1, justifyContent: 'center' },
  frame: { width: '100%', aspectRatio: 16 / 9 },
  // Without a position, browsers would paint the preview image over the video.
  film: { flex: 1, position: 'relative', backgroundColor: featureColors.black },
});
