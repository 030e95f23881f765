import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

/** What a card says. However long it is, the card's buttons stay on the screen. */
export const CardText = ({ children }: { children: ReactNode }) => (
  <ScrollView style={styles.text} contentContainerStyle={styles.centred}>
    {children}
  </ScrollView>
);

const styles = StyleSheet.create({
  text: { flexGrow: 0, flexShrink: 1 },
  centred: { alignItems: 'center' },
});
