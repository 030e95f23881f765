import { StyleSheet, Text, type TextProps } from 'react-native';
import { Colors, font } from '@/components/theme';

/** What a tutorial says about the picture that it shows. */
export const Caption = ({ style, ...props }: TextProps) => <Text {...props} style={[styles.text, style]} />;

const styles = StyleSheet.create({
  text: { ...font('Roboto-Medium'), fontSize: 16, lineHeight: 23, color: Colors.white },
});
