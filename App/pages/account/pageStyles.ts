import { StyleSheet } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';

/** A card on a page that ends with a button. */
export const pageStyles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  content: { ...centeredColumn, gap: 16, padding: 16, paddingBottom: 90 },
  /** Above the card, where the header's picture still shows. */
  tip: { ...textStyles.body, color: palette.onDark },
  rows: { gap: 16 },
  card: { padding: 20, borderRadius: 16, backgroundColor: palette.card },
  /** The button for another try is drawn further up than its place, where the header would cover it. */
  retry: { flex: 0, paddingTop: 68, paddingBottom: 0 },
});
