/*
 * Draws a small pill with a translated text. The caller's style comes last, so it can override the
 * tag's own, as SavedCardRow does to drop the left margin.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

/** Marks a card that is enrolled in the bank's card offer. */
export const EnrolledTag = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.tag, style]}>
    <Text style={styles.text}>{I18n.t('checkout$.bankPromoEnrolledText')}</Text>
  </View>
);

/**
 * The radius of 10 is half the height of 20, which makes the ends fully round.
 */
const styles = StyleSheet.create({
  tag: {
    height: 20,
    justifyContent: 'center',
    marginLeft: 12,
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: palette.accentTint,
  },
  text: textStyles.tag,
});
