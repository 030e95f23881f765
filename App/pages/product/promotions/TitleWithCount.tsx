import { StyleSheet, Text } from 'react-native';
import { textStyles } from '@/components/theme';

/** The title of a page, with the number of items on it. */
export const TitleWithCount = ({ title, count }: { title: string; count: number }) => (
  <Text role="heading" style={styles.title}>
    {title}
    <Text style={styles.count}>{` (${count})`}</Text>
  </Text>
);

const styles = StyleSheet.create({
  title: { ...textStyles.heading, textAlign: 'center' },
  count: textStyles.caption,
});
