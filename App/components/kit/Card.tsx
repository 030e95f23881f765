import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { testID } from '@/utils/testIds';
import { Image, type ImageProps } from './image';

interface Props extends ViewProps {
  title?: string;
  /** Test ID of the title. */
  titleID?: string;
  icon?: ImageProps['source'];
  /** Shown at the end of the title's row. */
  accessory?: ReactNode;
}

/** A section of a page, with its own background and title. */
export const Card = ({ title, titleID, icon, accessory, children, style, ...view }: Props) => (
  <View {...view} style={[styles.card, style]}>
    {!!title && (
      <View style={styles.head}>
        {icon && <Image source={icon} style={styles.icon} />}
        <Text {...testID(titleID)} role="heading" style={styles.title}>
          {title}
        </Text>
        {accessory}
      </View>
    )}
    {children}
  </View>
);

const styles = StyleSheet.create({
  card: { gap: 12, padding: 14, borderRadius: 12, backgroundColor: palette.card },
  // With large font sizes, `accessory` wraps below the title.
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  icon: { width: 32, height: 32 },
  title: { ...textStyles.subheading, flex: 1, minWidth: '50%' },
});
