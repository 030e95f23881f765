import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

/** A popup's text. It scrolls if it is long, so that the buttons stay on the screen. */
export const PopupText = ({ children }: { children: ReactNode }) => (
  <ScrollView style={styles.text} contentContainerStyle={styles.centred}>
    {children}
  </ScrollView>
);

const styles = StyleSheet.create({
  text: { flexGrow: 0, flexShrink: 1 },
  centred: { alignItems: 'center' },
});
