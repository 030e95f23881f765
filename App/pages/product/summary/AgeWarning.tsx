/*
 * Renders one note row, an icon beside plain text, for each non-empty text found in the CMS slots.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import type { CmsSlot } from '@/services/product/pageRecords';
import { stripHtml } from '@/utils/stripHtml';

/** The legal warning for products that only adults may buy. */
export function AgeWarning({ slots = [] }: { slots?: readonly CmsSlot[] }) {
  // Slots without components, and contents that are empty or not strings, become empty arrays,
  // which flatMap drops. Two usable contents and an image object therefore give two texts.
  const texts = slots
    .flatMap(({ components }) => components?.component ?? [])
    .flatMap(({ content }) => (typeof content === 'string' && content ? stripHtml(content) : []));
  // With no texts this returns an empty array, so React renders nothing.
  return texts.map((text, index) => (
    <View key={index} role="note" style={styles.warning}>
      <Image source={Images.wineWarning} resizeMode="contain" style={styles.icon} />
      <Text style={styles.text}>{text}</Text>
    </View>
  ));
}

const styles = StyleSheet.create({
  warning: {
    flexDirection: 'row',
    gap: 8,
    paddingVertical: 10,
    paddingHorizontal: 15,
    backgroundColor: palette.accentTint,
  },
  icon: { width: 17, height: 13, marginTop: 3 },
  text: { ...textStyles.caption, flex: 1, color: palette.text },
});
