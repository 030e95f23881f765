import { StyleSheet } from 'react-native';
import { palette, textStyles } from '@/components/theme';

/** The small print at the end of a page. */
export const smallPrintStyle = { ...textStyles.caption, paddingHorizontal: 16, textAlign: 'center' } as const;

/** Shared styles of the pages about banks and their cards. */
export const bankPageStyles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  /** The bottom padding leaves room for the buttons, which overlay the page. */
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 560,
    alignSelf: 'center',
    gap: 20,
    paddingTop: 16,
    paddingHorizontal: 16,
    paddingBottom: 94,
  },
  card: { gap: 20, padding: 20 },
  picture: { width: 120, height: 96, alignSelf: 'center' },
  title: { ...textStyles.title, textAlign: 'center' },
  text: { ...textStyles.body, textAlign: 'center' },
});
