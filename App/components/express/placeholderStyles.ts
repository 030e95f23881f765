import { StyleSheet } from 'react-native';
import { palette } from '@/components/theme';

const bar = { borderRadius: 8 };
/** Styles for the cards and category tags in the placeholder of an express list. */
export const placeholderStyles = StyleSheet.create({
  card: { width: 170, height: 240, padding: 12, borderRadius: 12, backgroundColor: palette.card },
  image: { ...bar, width: 150, height: 120 },
  title: { ...bar, width: 150, height: 30 },
  price: { ...bar, width: 120, height: 20, marginTop: 'auto' },
  categoryBarItem: { ...bar, width: 120, height: 40 },
});
