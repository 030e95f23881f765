import { WebView } from 'react-native-webview';
import { staysInside, type FrameProps } from './frameProps';

/** A page of another site inside one of ours. It cannot speak to the app. */
export const Frame = ({ uri, headers, title, style }: FrameProps) => (
  <WebView
    source={{ uri, headers }}
    {...staysInside}
    accessibilityLabel={title}
    allowsInlineMediaPlayback
    allowsFullscreenVideo
    mediaPlaybackRequiresUserAction={false}
    // A web view that is wholly opaque crashes some phones while a film plays in it.
    style={[{ opacity: 0.99 }, style]}
  />
);
