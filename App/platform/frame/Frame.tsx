import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { WebView } from 'react-native-webview';
import { HeavyContent } from '../heavyContent';
import { inAppWebViewProps, type FrameProps } from './frameProps';
import { useRestarts } from './useRestarts';

/** Embeds a page of another site, which cannot send messages to the app. */
export function Frame({ uri, headers, title, style }: FrameProps) {
  const [restarts, restart] = useRestarts();
  const view = useRef<WebView>(null);
  const screen = useContext(NavigationContext);
  // On iPhones, a video's sound would continue while another screen covers it. Muted videos continue, because one that
  // started automatically may have no play button.
  useEffect(
    () =>
      screen?.addListener('blur', () =>
        view.current?.injectJavaScript(
          `document.querySelectorAll('video').forEach((video) => video.muted || video.pause()); true;`,
        ),
      ),
    [screen],
  );
  if (!useContext(HeavyContent)) return <View style={style} />;
  return (
    <WebView
      key={restarts}
      ref={view}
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
