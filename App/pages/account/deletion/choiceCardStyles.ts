import { StyleSheet } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';

/** A card with checkboxes or radio buttons, on a page that ends with buttons. */
export const choiceCardStyles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  content: { ...centeredColumn, padding: 12 },
  card: { padding: 20, borderRadius: 12, backgroundColor: palette.card },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48, paddingVertical: 8 },
  /** Follows the content instead of floating over it, because a disabled button is translucent. */
  button: { position: 'relative' },
  label: { ...textStyles.body, flex: 1 },
});
