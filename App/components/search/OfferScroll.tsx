import { ScrollView, StyleSheet, type ScrollViewProps } from 'react-native';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';

/** The cards below a search's field. They can be tapped while the keyboard is there, and a drag takes it away. */
export const OfferScroll = (props: ScrollViewProps) => (
  <ScrollView
    keyboardShouldPersistTaps="handled"
    keyboardDismissMode="on-drag"
    contentContainerStyle={styles.content}
    {...props}
  />
);

const styles = StyleSheet.create({
  content: { gap: 10, width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center', paddingVertical: 10 },
});
