import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { textStyles } from '@/components/theme';
import { testID } from '@/utils/testIds';

interface Props extends ViewProps {
  title: string;
  /** Identifies the title for tests. */
  titleID?: string;
  /** Stands at the end of the title's line. */
  aside?: ReactNode;
}

/** A part of a product's page, under its own name. */
export const Section = ({ title, titleID, aside, children, style, ...view }: Props) => (
  <View {...view} style={[styles.section, style]}>
    <View style={styles.head}>
      <Text {...testID(titleID)} role="heading" style={styles.title}>
        {title}
      </Text>
      {aside}
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  section: { gap: 10, padding: 15 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { ...textStyles.heading, flexShrink: 1 },
});
