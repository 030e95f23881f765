import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image, type ImageProps } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { testID } from '@/utils/testIds';

interface Props {
  title?: string;
  titleId?: string;
  icon?: ImageProps['source'];
  /** Stands at the right end of the title. */
  aside?: ReactNode;
  children?: ReactNode;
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

interface FactProps {
  name: string;
  icon?: ImageProps['source'];
  id?: string;
  children?: ReactNode;
}

/** What is to be known of an order, under its name. */
export const Fact = ({ name, icon, id, children }: FactProps) => (
  <View {...testID(id)} style={styles.fact}>
    <Text style={styles.name}>{name}</Text>
    <View style={styles.line}>
      {icon && <Image source={icon} style={styles.small} />}
      {typeof children === 'string' ? <Text style={styles.value}>{children}</Text> : children}
    </View>
  </View>
);

const styles = StyleSheet.create({
  card: { gap: 12, padding: 14, borderRadius: 12, backgroundColor: palette.card },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 32, height: 32 },
  title: { ...textStyles.subheading, flex: 1 },
  fact: { gap: 2 },
  name: textStyles.caption,
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  small: { width: 20, height: 20 },
  value: { ...textStyles.label, flexShrink: 1 },
});
