/*
 * Shows a title with the shelf life beside it, on one or two lines. The translation is cut at its
 * placeholder, which lets the second part start on a line of its own.
 */
import { StyleSheet, Text, View } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

/** The shelf life of the product in days. The translated text says when it starts. */
export default function DetailExpiryDate({ expiryDate }: { expiryDate: number }) {
  // For example, "At least {R1}from delivery" with 30 days gives "At least 30 days" and "from
  // delivery". Without text after the placeholder, the second line is filtered out.
  const [before = '', after = ''] = I18n.t('goodsDetail.expiryDateBody').split('{R1}');
  const days = `${before}${expiryDate} ${I18n.t('promotion.dayUnitLabel').toLowerCase()}`;
  return (
    <View style={styles.row}>
      <Text style={styles.title}>{I18n.t('goodsDetail.expiryDateTitle')}</Text>
      <View style={styles.lines}>
        {[days, after].filter(Boolean).map((line) => (
          <Text key={line} style={styles.line}>
            {line}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: 10,
    paddingHorizontal: 15,
    borderBottomWidth: 1,
    borderBottomColor: palette.line,
    backgroundColor: palette.card,
  },
  title: { ...textStyles.subheading, flex: 1 },
  lines: { flexShrink: 1, alignItems: 'flex-end' },
  line: textStyles.body,
});
