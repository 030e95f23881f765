import { StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';

/** The number of offers of a kind that are chosen or available. */
export const CountBadge = ({ children }: { children: string }) => <Text style={styles.badge}>{children}</Text>;

const styles = StyleSheet.create({
  badge: {
    ...textStyles.tag,
    paddingVertical: 2,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: palette.brand,
    color: palette.brand,
  },
});
