import { useRef } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { WebView } from 'react-native-webview';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Colors } from '@/components/theme';

export interface FrameProps {
  uri: string;
  /** What a screen reader calls the page. */
  title: string;
  /** Tells each address that the page goes to, as far as it can be known. */
  onNavigate?: (address: string) => void;
}

/** A page of the web inside the app. */
export function Frame({ uri, title, onNavigate }: FrameProps) {
  const view = useRef<WebView>(null);
  return (
    <WebView
      ref={view}
      source={{ uri }}
      accessibilityLabel={title}
      startInLoadingState
      renderLoading={() => <ActivityIndicator color={Colors.ceruleanBlue} style={styles.cover} />}
      renderError={() => (
        <View style={styles.cover}>
          <NetErrorButton onPress={() => view.current?.reload()} />
        </View>
      )}
      onNavigationStateChange={({ url }) => onNavigate?.(url)}
      style={styles.fill}
    />
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  cover: { position: 'absolute', inset: 0, backgroundColor: Colors.white },
});
