import { useEffect, useRef, useState } from 'react';
import { WebView } from 'react-native-webview';
import { inAppWebViewProps } from '../frame/frameProps';
import { youtubePlayerUrl, type YoutubePlayerProps } from './youtubePlayerUrl';

/** Plays a YouTube video. The player cannot send messages to the app. */
export function YoutubePlayer({ videoId, title, isPlaying, headers }: YoutubePlayerProps) {
  const view = useRef<WebView>(null);
  const [uri] = useState(() => youtubePlayerUrl(videoId, isPlaying));
  useEffect(() => {
    view.current?.injectJavaScript(`document.querySelector('video')?.${isPlaying ? 'play' : 'pause'}(); true;`);
  }, [isPlaying]);
  return (
    <WebView
      ref={view}
      source={{ uri, headers }}
      {...inAppWebViewProps}
      accessibilityLabel={title}
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={false}
      // Fully opaque web views crash some phones while a video is playing.
      style={{ flex: 1, opacity: 0.99 }}
    />
  );
}
