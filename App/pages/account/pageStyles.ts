import { StyleSheet } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';

/** Cards on a page with a button at the bottom. */
export const pageStyles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  content: { ...centeredColumn, gap: 16, padding: 16, paddingBottom: 90 },
  /** Text above the card, where the header's background image still shows. */
  tip: { ...textStyles.body, color: palette.onDark },
  rows: { gap: 16 },
  card: { padding: 20, borderRadius: 16, backgroundColor: palette.card },
  /** The retry button is rendered higher than its layout position, where the header would cover it. */
  retry: { flex: 0, paddingTop: 68, paddingBottom: 0 },
});
