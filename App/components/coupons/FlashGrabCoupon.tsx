import { FlatList, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles, whiteAlpha } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { GrabCouponInfo } from '@/services/coupons/records';
import type { RootState } from '@/store/reducers';
import { mediaUrl } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';
import { collectCoupon } from './collectCoupon';
import { GrabCouponPage } from './GrabCouponHelpers';

interface Props {
  /** "grabCouponModule" on the home page. By default, the coupons featured on the coupon page are shown. */
  comeFrom?: string;
  /** The coupons of the home page. */
  moduleData?: readonly GrabCouponInfo[];
  /** Maximum number of coupons. */
  limitNumber?: number;
  handleItemCallback?: (item: { couponID?: string; isCarousel: true }) => void;
}

/** The coupons that have an image and a value for this `position`, sorted by it. */
export const couponsAt = (coupons: readonly GrabCouponInfo[] | undefined, position: 'homePage' | 'feature') =>
  (coupons ?? [])
    .filter((coupon) => position in coupon && 'multiLangImages' in coupon)
    .toSorted((a, b) => Number(a[position]) - Number(b[position]));

interface CardProps {
  coupon: GrabCouponInfo;
  isHome: boolean;
  open?: () => void;
  collect: () => void;
}

function Card({ coupon, isHome, open, collect }: CardProps) {
  const { name = '', grabbed, multiLangImages, featureImage } = coupon;
  const picture = multiLangImages?.url || featureImage?.url;
  const buttonText = I18n.t(grabbed ? 'grabCoupon_grabbed' : 'grabCoupon_grab');
  const variantStyles = isHome ? home : landing;
  return (
    <View style={variantStyles.card}>
      {isHome && (
        <>
          <View style={home.upper} />
          <Image source={Images.grabCoupon_subtract} resizeMode="stretch" style={home.cut} />
          <View style={home.lower} />
        </>
      )}
      <Touchable
        {...testID(TestIds.btnGrabCouponFlashgrabcouponPressable1)}
        accessibilityLabel={name}
        onPress={open}
        style={variantStyles.frame}
      >
        <Image source={{ uri: mediaUrl(picture) }} style={variantStyles.picture} />
      </Touchable>
      <Touchable
        accessibilityLabel={`${buttonText}, ${name}`}
        visibleSize={isHome ? 28 : 35}
        onPress={collect}
        style={[variantStyles.button, grabbed && styles.off]}
      >
        <Text style={[styles.word, grabbed && styles.offWord]}>{buttonText}</Text>
      </Touchable>
    </View>
  );
}

/** Coupons side by side, each with a button to collect it. */
export function FlashGrabCoupon({ comeFrom, moduleData, limitNumber, handleItemCallback }: Props) {
  const isHome = comeFrom === 'grabCouponModule';
  const featured = useSelector(({ grabCoupon }: RootState) => grabCoupon.landingCouponList);
  const all = isHome
    ? (moduleData ?? [])
    : couponsAt(featured, 'feature').filter(({ hiddenFromLanding }) => hiddenFromLanding !== true);
  const coupons = all.slice(0, limitNumber);
  if (coupons.length === 0) return null;
  const pageName = isHome ? GrabCouponPage.HOME_PAGE_COUPON_ZONE : GrabCouponPage.LANDING_PAGE_CAROUSELL;
  return (
    <FlatList
      horizontal
      data={coupons}
      keyExtractor={(_, index) => String(index)}
      windowSize={5}
      showsHorizontalScrollIndicator={false}
      style={!isHome && landing.strip}
      contentContainerStyle={isHome ? home.content : landing.content}
      renderItem={({ item }) => (
        <Card
          coupon={item}
          isHome={isHome}
          open={handleItemCallback && (() => handleItemCallback({ couponID: item.voucherCode, isCarousel: true }))}
          collect={() => collectCoupon(item, pageName)}
        />
      )}
    />
  );
}

const button = { position: 'absolute', alignItems: 'center', justifyContent: 'center' } as const;
const styles = StyleSheet.create({
  word: { ...textStyles.tag, ...font('Roboto-Bold'), color: palette.onDark },
  off: { backgroundColor: palette.disabled },
  offWord: { color: palette.quietText },
});

const home = StyleSheet.create({
  content: { gap: 10, paddingHorizontal: 10, paddingBottom: 12 },
  card: { width: 128, height: 155, overflow: 'hidden', borderRadius: 12 },
  upper: {
    position: 'absolute',
    top: 0,
    width: 128,
    height: 107,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: palette.card,
  },
  cut: { position: 'absolute', top: 107, width: 128, height: 14 },
  lower: {
    position: 'absolute',
    top: 121,
    width: 128,
    height: 34,
    borderBottomLeftRadius: 12,
    borderBottomRightRadius: 12,
    backgroundColor: palette.card,
  },
  frame: { position: 'absolute', top: 4, left: 4 },
  picture: { width: 120, height: 103, borderRadius: 8 },
  button: {
    ...button,
    bottom: 5,
    alignSelf: 'center',
    minWidth: 70,
    height: 28,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: palette.active,
  },
});

const landing = StyleSheet.create({
  strip: { borderRadius: 10, backgroundColor: whiteAlpha(0.5) },
  content: { gap: 8, paddingTop: 16, paddingRight: 24, paddingBottom: 16, paddingLeft: 16 },
  card: { width: 149, height: 165, overflow: 'hidden', borderRadius: 16, backgroundColor: palette.card },
  frame: { position: 'absolute', top: 0 },
  picture: { width: 149, height: 130 },
  button: { ...button, bottom: 0, width: 149, height: 35, backgroundColor: palette.brand },
});
