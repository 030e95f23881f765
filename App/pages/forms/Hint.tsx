/*
 * Renders a given text in a tinted box with rounded corners, based on the theme's body text style.
 */
import { StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';

/** Introduction above a form. */
export const Hint = ({ text }: { text: string }) => <Text style={styles.hint}>{text}</Text>;

const styles = StyleSheet.create({
  hint: { ...textStyles.body, marginVertical: 16, padding: 16, borderRadius: 12, backgroundColor: palette.brandTint },
});
