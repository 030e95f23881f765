import { StyleSheet, Text } from 'react-native';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { Image } from '@/components/kit/image';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { CartWsDTO } from '@/services/cart/records';
import { appliedStaffDiscountPromotionData, getStaffDiscountData } from '@/store/bank-offers/bankOffers';
import { getAdditionalOrderPromotion } from '@/utils/cart/offers';
import { getSavedPriceValue } from '@/utils/cart/prices';
import { formatAmount } from '@/utils/money';

function bannerText(cart: CartWsDTO) {
  const additional = getAdditionalOrderPromotion(cart);
  if (additional !== undefined) {
    const staffDiscount = appliedStaffDiscountPromotionData();
    const hasBoth = staffDiscount && typeof getStaffDiscountData() === 'object';
    const text = I18n.t(hasBoth ? 'cart.promotionBannerAdditionalTitleMutiple' : 'cart.promotionBannerAdditionalTitle');
    return text.replace('{R1}', () => additional).replace('{R2}', () => staffDiscount?.message ?? '');
  }
  const savedAmount = getSavedPriceValue(cart);
  return savedAmount === ''
    ? I18n.t('cart.promotionBannerTitle')
    : I18n.t('cart.promotionBannerAmountSavedTitle', { n: formatAmount(savedAmount) });
}

/** How much the shopper saves, above the total. */
export const PromotionBanner = ({ cart }: { cart: CartWsDTO }) => (
  <GradientBackground
    colors={featureColors.cart.banner}
    start={{ x: 0, y: 0.5 }}
    end={{ x: 1, y: 0.5 }}
    style={styles.banner}
  >
    <Image source={Images.cartPromotionBannerMascotIcon} style={styles.mascot} />
    <Text numberOfLines={2} style={styles.text}>
      {bannerText(cart)}
    </Text>
  </GradientBackground>
);

const styles = StyleSheet.create({
  banner: {
    minHeight: 40,
    paddingTop: 4,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
  },
  mascot: { width: 35, height: 35, alignSelf: 'flex-end' },
  text: { ...textStyles.label, flexShrink: 1, color: palette.onDark },
});
