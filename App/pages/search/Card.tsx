import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { palette, textStyles } from '@/components/theme';

interface Props extends ViewProps {
  title?: string;
  titleID?: string;
  /** Stands at the end of the title's line. */
  aside?: ReactNode;
}

/** A group of what the search offers. */
export const Card = ({ title, titleID, aside, children, style, ...view }: Props) => (
  <View {...view} style={[styles.card, style]}>
    {!!title && (
      <View style={styles.head}>
        <Text testID={titleID} role="heading" style={styles.title}>
          {title}
        </Text>
        {aside}
      </View>
    )}
    {children}
  </View>
);

const styles = StyleSheet.create({
  card: { gap: 10, marginHorizontal: 10, padding: 14, borderRadius: 12, backgroundColor: palette.card },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { ...textStyles.subheading, flexShrink: 1 },
});
