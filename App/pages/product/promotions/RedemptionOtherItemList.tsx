/*
 * Shows a redemption offer as a card and opens its products on a tap. The products are requested
 * through the store first, and navigation happens in the callback of that request, so the listing
 * receives them ready-made. The same picture address serves the card and the listing.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Image, ProductImage } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { Images } from '@/images';
import type { RedemptionOffer } from '@/services/product/pageRecords';
import AppStore from '@/store/AppStore';
import GoodsActions from '@/store/product/slice';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /**
   * Here this name holds the whole offer. The route parameter of the same name, set below, holds
   * only the address of the picture.
   */
  zuduRedemptionsItem: RedemptionOffer;
}

/** A redemption offer that comes with a product. A tap lists the products in the offer. */
export function RedemptionOtherItemList({ zuduRedemptionsItem: offer }: Props) {
  const isExpressDelivery = useIsExpress();
  const navigation = useAppNavigation();
  const { code = '', description, longDescription, promotionImage } = offer;
  // `||` also turns an empty address into `undefined`, so both the image and the listing see a
  // single form of "no picture".
  const picture = goodCardSize(promotionImage?.url) || undefined;
  // Nothing moves on the tap itself. The action carries the callback, and the page changes only
  // when that is called with products.
  const openProducts = () =>
    AppStore.dispatch(
      GoodsActions.getRedemptionListItem(offer, (redemptionProductList) => {
        // A missing or empty answer leaves the shopper on this page, instead of opening a listing
        // with nothing in it.
        if (!redemptionProductList?.products?.length) return;
        // Only `categoryCode` is turned into text, so a code of 80010 goes out as '80010' there
        // but stays a number in `promoCode`.
        navigation.singlePush('ProductListing', {
          // Servers may send it as a number, which the listing would ignore.
          categoryCode: String(code),
          filterType: 'promoType',
          promotionData: { data: longDescription, promoCode: code, promotionData: { ...offer } },
          isExpressDelivery,
          redemptionProductList,
          zuduRedemptionsItem: picture,
          isRedemption: true,
        });
      }),
    );
  return (
    <Touchable
      {...testID(TestIds.btnProductdetailDetailredemptionotheritemlistTouchableOpacity1)}
      role="link"
      onPress={openProducts}
      style={styles.card}
    >
      <ProductImage uri={picture} style={styles.picture} />
      <View style={styles.texts}>
        <Text style={styles.name}>{description}</Text>
        {!!longDescription && <Text style={styles.text}>{longDescription}</Text>}
      </View>
      <Image source={Images.rightIcon} color={palette.text} style={styles.arrow} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 10,
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  picture: { width: 80, height: 80, borderRadius: 8 },
  texts: { flex: 1, gap: 2 },
  name: { ...textStyles.subheading, color: palette.offer },
  text: textStyles.body,
  arrow: { width: 16, height: 16 },
});
