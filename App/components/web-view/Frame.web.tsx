import { useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { Colors } from '@/components/theme';
import type { FrameProps } from './Frame';

/** A page of another site does not tell where it is. */
function addressOf(frame: HTMLIFrameElement) {
  try {
    return frame.contentWindow?.location.href;
  } catch {
    return undefined;
  }
}

export function Frame({ uri, title, onNavigate }: FrameProps) {
  const [isLoading, setLoading] = useState(true);
  return (
    <>
      <iframe
        title={title}
        src={uri}
        // Everything but leading the app itself away.
        sandbox="allow-same-origin allow-scripts allow-forms allow-popups allow-modals"
        onLoad={({ currentTarget }) => {
          setLoading(false);
          const address = addressOf(currentTarget);
          if (address) onNavigate?.(address);
        }}
        style={{ flex: 1, border: 0 }}
      />
      {isLoading && <ActivityIndicator color={Colors.ceruleanBlue} style={styles.cover} />}
    </>
  );
}

const styles = StyleSheet.create({ cover: { position: 'absolute', inset: 0, pointerEvents: 'none' } });
