/*
 * Shows one promotion as a card that links to its products. The feature flags choose between two
 * designs, which differ in the badge, the title, the source of the text and the number of lines. A
 * tap gathers the promotion into one object and opens either the express list or the general
 * listing, depending on `useIsExpress`. The height of the texts is measured during layout and
 * handed to the general listing only.
 */
import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { FeatureFlags } from '@/config/FeatureFlags';
import { Images } from '@/images';
import type { ProductPromotion } from '@/services/product/records';

interface Props {
  promotion: ProductPromotion;
  /** Whether the product is added to an order that has been placed. */
  isAdditional?: boolean;
}

/** A promotion of the product. A tap lists all products in the promotion. */
export function PromotionCard({ promotion, isAdditional }: Props) {
  const isExpressDelivery = useIsExpress();
  const navigation = useAppNavigation();
  // A ref instead of state, because the height is only read on a tap and a new value needs no
  // redraw. It stays 0 until the first layout.
  const height = useRef(0);
  const { code = '', tag, longDescription } = promotion;
  const isRevamped = FeatureFlags.isEnablePricePromotionRevampDisplay();
  // Some records have their texts only in `promotionDescription` and `promotionLongDescription`.
  const description = promotion.description || promotion.promotionDescription;
  // This can be `false`, `undefined` or an empty string, so the markup tests `!!title`: React
  // Native does not accept a bare empty string outside a `Text`.
  const title = isRevamped && FeatureFlags.isEnablePricePromotionRevampPromotionTag() && description;
  // The fallback text is shown only in the revamped design, while `openPromotion` passes it on in
  // both.
  const text = longDescription || (isRevamped && promotion.promotionLongDescription);
  const openPromotion = () => {
    // The copy of the promotion carries the resolved `description`, so a record that has only
    // `promotionDescription` reaches the next screen with both fields filled.
    const promotionData = {
      data: longDescription || promotion.promotionLongDescription,
      promoCode: code,
      tag,
      promotionData: { ...promotion, description },
      isAdditional,
      isExpressDelivery,
    };
    if (isExpressDelivery)
      navigation.singlePush('ExpressProductListScreen', {
        promotionData,
        level: 2,
        cameFrom: 'promotionListingPage',
      });
    else
      navigation.singlePush('ProductListing', {
        categoryCode: String(code),
        filterType: 'promoType',
        promotionData,
        promotionViewHeight: height.current,
        isRedemption: false,
      });
  };
  return (
    <Touchable role="link" onPress={openPromotion}>
      <ShadowCard cornerRadius={8} elevation={4} opacity={0.08} style={styles.card}>
        {!isRevamped && <Image source={Images.otherOffers} style={styles.badge} />}
        <View
          onLayout={({ nativeEvent }) => {
            height.current = nativeEvent.layout.height;
          }}
          style={styles.texts}
        >
          {!!title && <Text style={styles.name}>{title}</Text>}
          {!!text && (
            <Text numberOfLines={isRevamped ? 3 : 5} style={styles.text}>
              {text}
            </Text>
          )}
        </View>
      </ShadowCard>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  badge: { width: 27, height: 27 },
  texts: { flex: 1, gap: 2 },
  name: { ...textStyles.label, color: palette.offer },
  text: textStyles.body,
});
