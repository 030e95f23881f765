import { WebView } from 'react-native-webview';
import { inAppWebViewProps, type FrameProps } from './frameProps';

/** Embeds a page of another site, which cannot send messages to the app. */
export const Frame = ({ uri, headers, title, style }: FrameProps) => (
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
