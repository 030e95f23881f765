/*
 * Renders a heading and a horizontally scrolling row of cards for one coupon type. The whole
 * heading opens the full list, with or without the arrow, which appears only from the third coupon
 * on. For brand coupons it also requests the brands, to hand each card the logo that belongs to
 * its brand code.
 */
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { getSectionIcon } from '@/components/coupons/GrabCouponHelpers';
import { ArrowForWard } from '@/components/icons/arrows';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAnswer } from '@/components/kit/useAnswer';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { GrabCouponInfo } from '@/services/coupons/records';
import { BrandApi } from '@/services/promotions/BrandApi';
import { TestIds, testID } from '@/utils/testIds';
import { GrabCouponItem } from './GrabCouponItem';

interface Props {
  /** The `DiscountType` that all the coupons have. */
  type: string;
  /**
   * Already filtered by the caller; nothing here checks that they match `type`.
   */
  coupons: readonly GrabCouponInfo[];
  openAll: () => void;
  handleItemCallback: (item: { couponID?: string }) => void;
}

/** How many coupons fit side by side on a phone. */
const VISIBLE_COUNT = 2;

/** The coupons of one type, side by side. */
export function CouponSection({ type, coupons, openAll, handleItemCallback }: Props) {
  // `flatMap` with `?? []` drops coupons without a brand code: the codes X, undefined and Y become
  // 'X,Y'. Other types need no logos and get no codes.
  const codes = type === 'BRAND_COUPON' ? coupons.flatMap(({ brandCode }) => brandCode ?? []).join(',') : '';
  // The codes are the key as well as the request's argument, so a different set of coupons doesn't
  // use the logos of the previous one.
  const { answer } = useAnswer({
    key: codes || undefined,
    isPublic: true,
    request: () => BrandApi.getBrandList({ codes }),
  });
  // Gives undefined until the answer is there, and for a brand that it doesn't contain. The card
  // then simply has no picture, so the coupons needn't wait for the logos.
  const logoOf = (code?: string) => answer?.brands?.find((brand) => brand.code === code)?.smallLogo?.url;
  return (
    <View style={styles.section}>
      <Touchable {...testID(TestIds.btnGrabCouponCouponsectionPressable1)} onPress={openAll} style={styles.header}>
        <Image source={getSectionIcon(type)} style={styles.icon} />
        <Text style={styles.title}>{I18n.textOf(type)}</Text>
        {coupons.length > VISIBLE_COUNT && (
          <View {...testID(TestIds.btnGrabCouponCouponsectionPressable2)}>
            <ArrowForWard type="min" color={palette.brand} style={styles.arrow} />
          </View>
        )}
      </Touchable>
      <FlatList
        horizontal
        data={coupons}
        keyExtractor={({ voucherCode }, index) => voucherCode ?? String(index)}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.coupons}
        renderItem={({ item }) => (
          <View style={styles.coupon}>
            <GrabCouponItem data={item} logoUrl={logoOf(item.brandCode)} handleItemCallback={handleItemCallback} />
          </View>
        )}
      />
    </View>
  );
}

/**
 * Two cards need 12 + 172 + 12 + 172 + 12 = 380 across, paddings and gap included; a change of
 * `coupon.width` therefore affects whether `VISIBLE_COUNT` still holds.
 */
const styles = StyleSheet.create({
  section: { overflow: 'hidden', borderRadius: 12, backgroundColor: palette.brandTint },
  header: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12 },
  icon: { width: 40, height: 40 },
  title: { ...textStyles.heading, flex: 1, color: palette.brand },
  arrow: { width: 20, height: 20 },
  coupons: { gap: 12, paddingHorizontal: 12, paddingBottom: 12 },
  coupon: { width: 172 },
});
