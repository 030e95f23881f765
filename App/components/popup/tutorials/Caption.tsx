import { StyleSheet, Text, type TextProps } from 'react-native';
import { textStyles } from '@/components/theme';

/** What a tutorial says about the picture that it shows. */
export const Caption = ({ style, ...props }: TextProps) => <Text {...props} style={[styles.text, style]} />;

const styles = StyleSheet.create({
  text: textStyles.button,
});
