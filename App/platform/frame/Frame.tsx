import { useContext } from 'react';
import { View } from 'react-native';
import { WebView } from 'react-native-webview';
import { HeavyContent } from '../heavyContent';
import { inAppWebViewProps, type FrameProps } from './frameProps';

/** Embeds a page of another site, which cannot send messages to the app. */
export function Frame({ uri, headers, title, style }: FrameProps) {
  if (!useContext(HeavyContent)) return <View style={style} />;
  return (
    <WebView
      source={{ uri, headers }}
      {...inAppWebViewProps}
      accessibilityLabel={title}
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      mediaPlaybackRequiresUserAction={false}
      // Fully opaque web views crash some phones while a video is playing.
      style={[{ opacity: 0.99 }, style]}
    />
  );
}
