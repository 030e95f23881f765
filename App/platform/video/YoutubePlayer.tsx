import { useEffect, useRef, useState } from 'react';
import { WebView } from 'react-native-webview';
import { inAppWebViewProps } from '../frame/frameProps';
import { useRestarts } from '../frame/useRestarts';
import { youtubePlayerUrl, type YoutubePlayerProps } from './youtubePlayerUrl';

/** Plays a YouTube video. The player cannot send messages to the app. */
export function YoutubePlayer(props: YoutubePlayerProps) {
  const [restarts, restart] = useRestarts();
  return <Player key={restarts} {...props} onProcessEnd={restart} />;
}

function Player({
  videoId,
  title,
  isPlaying,
  headers,
  onProcessEnd,
}: YoutubePlayerProps & { onProcessEnd: () => void }) {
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
      onContentProcessDidTerminate={onProcessEnd}
      onRenderProcessGone={onProcessEnd}
      // Fully opaque web views crash some phones while a video is playing.
      style={{ flex: 1, opacity: 0.99 }}
    />
  );
}
