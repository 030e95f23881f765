/*
 * Shows a voucher's HTML at full length in a box under a title.
 */
import { StyleSheet, Text, View } from 'react-native';
import { DescriptionHtml } from '@/components/product-page/description/DescriptionHtml';
import { font } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';

/**
 * The section's and the box's padding of 15 on both sides: 2 × (15 + 15) = 60. Change it along
 * with those styles. A pane 375 wide leaves 315 for the text, and one narrower than 60 gives 0
 * rather than a negative width.
 */
const BESIDE = 60;

/** What holds for a voucher, in the shop's own words. */
export default function Terms({ title, html }: { title: string; html: string }) {
  const width = usePaneWidth();
  return (
    <View style={styles.section}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <View style={styles.box}>
        <DescriptionHtml value={html} width={Math.max(0, width - BESIDE)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10, padding: 15 },
  title: { ...font('Roboto-Bold'), fontSize: 17, lineHeight: 24, color: '#3E3E3E' },
  box: { padding: 15, borderRadius: 10, backgroundColor: 'white' },
});
