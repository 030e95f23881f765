import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Colors, font } from '@/components/theme';

interface Props {
  text: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** What the tour says, on a ground of its own: the shop shines through around it. */
export const Bubble = ({ text, style, children }: Props) => (
  <View style={[styles.bubble, style]}>
    <Text style={styles.text}>{text}</Text>
    {children}
  </View>
);

const styles = StyleSheet.create({
  bubble: {
    paddingVertical: 12,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: Colors.white,
  },
  text: { ...font('Roboto-Medium'), fontSize: 14, lineHeight: 20, textAlign: 'center', color: Colors.lridium },
});
