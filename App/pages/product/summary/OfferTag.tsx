/*
 * Shows up to two promotions of a product as small pressable tags, followed by a link when there
 * are more. It keeps no state: both kinds of press go to callbacks of the parent, and the colour
 * of the tags comes from the shop configuration in Redux.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { ProductPromotion } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  zuduPromotions?: readonly ProductPromotion[];
  /**
   * Shared by the tags and called without saying which promotion was pressed.
   */
  onTagPress: () => void;
  onViewMorePress: () => void;
}

/**
 * Limits the tags and also decides whether the link appears, so the two cannot disagree. Two
 * promotions give two tags and no link; three give two tags and the link.
 */
const INITIAL_COUNT = 2;

/** The first promotions of the product, with links to their section of the page. */
export function OfferTag({ zuduPromotions = [], onTagPress, onViewMorePress }: Props) {
  // Only a literal `true` turns the tags blue. While the configuration or one of its sections is
  // missing, they keep their default colour.
  const isBlue = useSelector(({ base }: RootState) => base.buConfig?.PLP?.ENABLE_DISPLAY_MULTI_PROMOTION_TAG === true);
  // Returning null also avoids the row's bottom padding, which would otherwise leave a gap.
  if (!zuduPromotions.length) return null;
  // An empty `description` falls back to `promotionDescription`. The index serves as the key of a
  // promotion without a code.
  return (
    <View style={styles.row}>
      <View {...testID(TestIds.buttonPromotionTag)} style={styles.tags}>
        {zuduPromotions.slice(0, INITIAL_COUNT).map(({ code, description, promotionDescription }, index) => (
          <Touchable
            key={code ?? index}
            {...testID(TestIds.btnOfferTag)}
            role="link"
            visibleSize={22}
            onPress={onTagPress}
            style={[styles.tag, isBlue && styles.blue]}
          >
            <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.text}>
              {description || promotionDescription}
            </Text>
          </Touchable>
        ))}
      </View>
      {zuduPromotions.length > INITIAL_COUNT && (
        <Touchable {...testID(TestIds.btnOfferViewAll)} role="link" visibleSize={22} onPress={onViewMorePress}>
          <View style={styles.rest}>
            <Text style={styles.more}>{I18n.t('pdp.viewMore')}</Text>
            <Image source={Images.orangeRightArrow} color={palette.brand} style={styles.arrow} />
          </View>
        </Touchable>
      )}
    </View>
  );
}

/**
 * Tags may shrink and are at most 120 wide, so a long description is cut off on its single line
 * and the link keeps its place. `blue` comes after `tag` in the style list, which is why its
 * background wins.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingHorizontal: 15,
    paddingBottom: 12,
  },
  tags: { flexDirection: 'row', flexShrink: 1, gap: 4 },
  tag: {
    flexShrink: 1,
    maxWidth: 120,
    minHeight: 22,
    justifyContent: 'center',
    paddingHorizontal: 9,
    borderRadius: 11,
    backgroundColor: featureColors.product.offerTag,
  },
  blue: { backgroundColor: palette.active },
  text: { ...textStyles.brightTag, color: palette.onDark },
  rest: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  more: textStyles.link,
  arrow: { width: 12, height: 12 },
});
