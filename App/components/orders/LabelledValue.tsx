import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image, type ImageProps } from '@/components/kit/image';
import { textStyles } from '@/components/theme';
import { testID } from '@/utils/testIds';

interface Props {
  name: string;
  icon?: ImageProps['source'];
  id?: string;
  children?: ReactNode;
}

/** A detail of an order, below its label. */
export const LabelledValue = ({ name, icon, id, children }: Props) => (
  <View {...testID(id)} style={styles.fact}>
    <Text style={styles.name}>{name}</Text>
    <View style={styles.line}>
      {icon && <Image source={icon} style={styles.icon} />}
      {typeof children === 'string' ? <Text style={styles.value}>{children}</Text> : children}
    </View>
  </View>
);

const styles = StyleSheet.create({
  fact: { gap: 2 },
  name: textStyles.caption,
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 20, height: 20 },
  value: { ...textStyles.label, flexShrink: 1 },
});
