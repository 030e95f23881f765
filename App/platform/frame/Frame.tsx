import { useContext } from 'react';
import { View } from 'react-native';
import { WebView } from 'react-native-webview';
import { HeavyContent } from '../heavyContent';
import { inAppWebViewProps, type FrameProps } from './frameProps';
import { useRestarts } from './useRestarts';

/** Embeds a page of another site, which cannot send messages to the app. */
export function Frame({ uri, headers, title, style }: FrameProps) {
  const [restarts, restart] = useRestarts();
  if (!useContext(HeavyContent)) return <View style={style} />;
  return (
    <WebView
      key={restarts}
      source={{ uri, headers }}
      {...inAppWebViewProps}
      accessibilityLabel={title}
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      mediaPlaybackRequiresUserAction={false}
      onContentProcessDidTerminate={restart}
      onRenderProcessGone={restart}
      // Fully opaque web views crash some phones while a video is playing.
      style={[{ opacity: 0.99 }, style]}
    />
  );
}
