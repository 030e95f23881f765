/*
 * Shows a title and a description when there is at least one recommendation to put under them. The
 * props other than onLayout are passed to hasAnythingForYou as the lists to check.
 */
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { hasAnythingForYou, type ForYou } from './forYou';

/** Heading above all recommendations for a product. */
export default function DetailForYouHeader({ onLayout, ...lists }: ForYou & Pick<ViewProps, 'onLayout'>) {
  // No view is mounted in this case, so onLayout does not report a position.
  if (!hasAnythingForYou(lists)) return null;
  return (
    <View onLayout={onLayout} style={styles.head}>
      <Text role="heading" style={styles.title}>
        {I18n.t('pdp.frequentlyBuyTogetherTopic')}
      </Text>
      <Text style={styles.text}>{I18n.t('pdp.frequentlyBuyTogetherTopicDescription')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { gap: 2, paddingTop: 22, paddingHorizontal: 15, paddingBottom: 4 },
  title: { ...textStyles.title, color: palette.brand },
  text: { ...textStyles.body, color: palette.quietText },
});
