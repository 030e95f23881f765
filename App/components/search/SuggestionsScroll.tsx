import { ScrollView, StyleSheet, type ScrollViewProps } from 'react-native';
import { closeOnDrag } from '@/components/keyboard/closeOnDrag';
import { centeredColumn } from '@/components/theme/windowLayout';

/** The cards below a search field. They can be tapped while the keyboard is open, and scrolling closes it. */
export const SuggestionsScroll = (props: ScrollViewProps) => (
  <ScrollView keyboardShouldPersistTaps="handled" {...closeOnDrag} contentContainerStyle={styles.content} {...props} />
);

const styles = StyleSheet.create({
  content: { ...centeredColumn, gap: 10, paddingVertical: 10 },
});
