import { StyleSheet, Text, type TextProps } from 'react-native';
import { textStyles } from '@/components/theme';

/** The caption of a tutorial's image. */
export const Caption = ({ style, ...props }: TextProps) => <Text {...props} style={[styles.text, style]} />;

const styles = StyleSheet.create({
  text: textStyles.button,
});
