/*
 * Draws a rounded panel with an optional title row above whatever it is given as children.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image, type ImageProps } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { testID } from '@/utils/testIds';

interface Props {
  title?: string;
  titleId?: string;
  /**
   * Drawn within the title row, as is `aside`, so without a title neither appears. An empty title
   * counts as none.
   */
  icon?: ImageProps['source'];
  /** Stands at the right end of the title. */
  aside?: ReactNode;
  children?: ReactNode;
  /**
   * Applied after the card's own style, so it can override padding, gap or colour.
   */
  style?: StyleProp<ViewStyle>;
}

/** A part of the order's page. */
export const Card = ({ title, titleId, icon, aside, children, style }: Props) => (
  <View style={[styles.card, style]}>
    {!!title && (
      <View style={styles.head}>
        {icon && <Image source={icon} style={styles.icon} />}
        <Text {...testID(titleId)} role="heading" style={styles.title}>
          {title}
        </Text>
        {aside}
      </View>
    )}
    {children}
  </View>
);

/**
 * The title takes all the free width, which pushes `aside` to the right end.
 */
const styles = StyleSheet.create({
  card: { gap: 12, padding: 14, borderRadius: 12, backgroundColor: palette.card },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 32, height: 32 },
  title: { ...textStyles.subheading, flex: 1 },
});
