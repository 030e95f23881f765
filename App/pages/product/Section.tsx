import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { textStyles } from '@/components/theme';
import { testID } from '@/utils/testIds';

interface Props extends ViewProps {
  title: string;
  /** The title's test ID. */
  titleID?: string;
  /** Shown at the end of the title's line. */
  accessory?: ReactNode;
}

/** A section of a product's page, with a title. */
export const Section = ({ title, titleID, accessory, children, style, ...view }: Props) => (
  <View {...view} style={[styles.section, style]}>
    <View style={styles.head}>
      <Text {...testID(titleID)} role="heading" style={styles.title}>
        {title}
      </Text>
      {accessory}
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  section: { gap: 10, padding: 15 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { ...textStyles.heading, flexShrink: 1 },
});
