import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { palette, featureColors, textStyles } from '@/components/theme';
import { Images } from '@/images';
import type { Product } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { listedTags, type OfferTag } from './offerTags';

export const PlainTag = ({ text }: { text: string }) => <Text style={[styles.tag, styles.exclusive]}>{text}</Text>;

export const OfferTags = ({ tags, style }: { tags: readonly OfferTag[]; style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.tags, style]}>
    {tags.map(({ text, variant }, index) => (
      <View key={text} style={[styles.tag, styles[variant], index > 0 && styles.further]}>
        {variant === 'member' && <Image source={Images.memberPriceIcon} style={styles.icon} />}
        <Text numberOfLines={1} style={[styles.tagText, variant === 'member' && styles.onMember]}>
          {text}
        </Text>
      </View>
    ))}
  </View>
);

interface Props {
  product: Product;
  comeFrom: string;
  exclusive?: string;
}

/** Why the product cannot be added, or else its offers. */
export function ListedTags({ product, comeFrom, exclusive }: Props) {
  const showsSeveral = useSelector(
    ({ base }: RootState) => base.buConfig?.PLP?.ENABLE_DISPLAY_MULTI_PROMOTION_TAG === true,
  );
  if (exclusive) return <PlainTag text={exclusive} />;
  const tags = listedTags(product, comeFrom, showsSeveral);
  return tags.length > 0 && <OfferTags tags={tags} />;
}

const styles = StyleSheet.create({
  tags: { flexDirection: 'row', gap: 4, overflow: 'hidden' },
  tag: {
    maxWidth: 140,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 3,
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
  },
  // The first tag can be a price, which stays whole.
  further: { flexShrink: 1 },
  tagText: { ...textStyles.tag, flexShrink: 1, color: palette.onDark },
  offer: { backgroundColor: palette.offer },
  member: { backgroundColor: featureColors.memberPrice },
  onMember: { color: palette.text },
  other: { backgroundColor: palette.active },
  icon: { width: 12, height: 12 },
  exclusive: { ...textStyles.tag, maxWidth: '100%', color: palette.brand, backgroundColor: palette.brandTint },
});
