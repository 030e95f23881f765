/*
 * Lists the promotions of a product as cards under a heading, and turns a tap on a card into a new
 * product listing filtered by that promotion's code. The promotion travels along in the route
 * params, so the listing has its texts and tag at hand. Without promotions the heading still
 * appears, with no cards below.
 */
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { font } from '@/components/theme';
import { I18n } from '@/i18n';
import type { ProductPromotion } from '@/services/product/records';
import { TestIds, testID } from '@/utils/testIds';

interface Props extends Pick<ViewProps, 'onLayout'> {
  data?: readonly ProductPromotion[];
  /**
   * Not used for drawing, just handed on to the listing that a card opens.
   */
  isExpressDelivery?: boolean;
}

/** The offers that a product takes part in. Each leads to all that takes part in it. */
export default function DetailPromotion({ data = [], isExpressDelivery, onLayout }: Props) {
  const navigation = useAppNavigation();
  const open = (promotion: ProductPromotion) => {
    // Without the default, a promotion that lacks a code would become the text "undefined" in
    // `categoryCode`.
    const { code = '', longDescription, tag } = promotion;
    navigation.singlePush('ProductListing', {
      categoryCode: String(code),
      filterType: 'promoType',
      promotionData: { data: longDescription, promoCode: code, tag, promotionData: { ...promotion } },
      isRedemption: false,
      isExpressDelivery,
    });
  };
  return (
    <View {...testID(TestIds.viewOtherOffer)} onLayout={onLayout} style={styles.section}>
      <Text role="heading" style={styles.title}>
        {I18n.t('goodsDetail.offer')}
      </Text>
      {data.map((promotion, at) => {
        // `||` and not `??`, so that an empty description also falls back to the other field.
        const title = promotion.description || promotion.promotionDescription;
        // Falls back in the same way. The text is left out below when it equals the title, so a
        // promotion with "2 for $30" in both fields shows it once.
        const text = promotion.longDescription || promotion.promotionLongDescription;
        return (
          <Touchable key={promotion.code ?? at} role="link" onPress={() => open(promotion)}>
            <ShadowCard cornerRadius={8} elevation={4} opacity={0.08} style={styles.card}>
              {!!title && <Text style={styles.name}>{title}</Text>}
              {!!text && text !== title && <Text style={styles.text}>{text}</Text>}
            </ShadowCard>
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10, padding: 15 },
  title: { ...font('Roboto-Bold'), fontSize: 17, lineHeight: 24, color: '#3E3E3E' },
  card: { padding: 14 },
  name: { ...font('Roboto-Medium'), fontSize: 14, lineHeight: 20, color: '#D2500A' },
  text: { ...font('Roboto-Regular'), marginTop: 2, fontSize: 13, lineHeight: 19, color: '#3E3E3E' },
});
