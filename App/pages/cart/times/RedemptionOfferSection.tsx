/*
 * Offers add-on products for one product of the cart: the first three in a horizontal strip, and
 * all of them in a sheet. useOffers loads the list and filters it against the current cart, so an
 * offer can drop out without a new request. The strip and the sheet draw the same filtered list
 * but report to analytics under different list names. The section renders nothing while no offer
 * is left.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { Touchable } from '@/components/kit/Touchable';
import { useAnswer } from '@/components/kit/useAnswer';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { RedemptionItemList } from '@/components/promotions/RedemptionItemList';
import { AutoOpenSheet } from '@/components/sheet/AutoOpenSheet';
import { palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { Product } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import AddToCartSourceLabels from '@/utils/cart/AddToCartSourceLabels';
import { stripBpPrefix } from '@/utils/cart/ids';
import { isCC, isHD } from '@/utils/cart/modes';
import { hideInCartRedemptionOffer } from '@/utils/cart/offers';
import { addedToCartProductCodes, getMinProductCode } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';

const INITIAL_COUNT = 3;

/** Add-on offers for one product of the cart. If they fail to load, the section stays as it was, without an error. */
function useOffers() {
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  // With the feature off, the code is undefined, which also leaves the request without a key.
  const code = FeatureFlags.enableCartRedemptionOffer() ? getMinProductCode(cart) : undefined;
  // The key stays the same for all products and only refreshKey follows the code. With the code as
  // key, the answer would belong to one product and couldn't bridge the change to the next.
  const { answer } = useAnswer({
    key: code ? 'offers' : undefined,
    // Adding an offer can change the product. The previous offers stay until the new ones have loaded.
    refreshKey: code,
    // The code is stored with the answer because the two can differ: while offers for a new
    // product load, or after that has failed, the answer still belongs to the earlier one.
    request: async () => ({
      ...(await GoodsApi.getGoodsDetailRedemptionList({ itemCode: code ?? '', guid: '' })),
      boughtWith: code,
    }),
  });
  // Example: offers were loaded for product 9 and the cart now holds 9 and 8. They stay, since 9
  // is still there. Once 9 is removed, the result is empty, whatever the request for 8 does.
  return useMemo(() => {
    // The special prices don't apply without the product that the offers are for.
    if (!cart.entries?.some(({ product }) => product?.code === answer?.boughtWith)) return [];
    const codesInCart = addedToCartProductCodes(cart);
    // The prefix is stripped just for the comparison with the cart; the products returned keep
    // their original codes. The filter runs again on each change of the cart, not only on a new
    // answer.
    return (answer?.products ?? []).filter(
      (product) =>
        !hideInCartRedemptionOffer(
          { ...product, code: stripBpPrefix(product.code ?? '') },
          cart,
          codesInCart,
          isHD(cart),
          isCC(cart),
          false,
        ),
    );
  }, [answer, cart]);
}

const listData = FAEventLogger.getGeneralItemListData('cartRedemptionOfferItemList');
const sheet = FAEventLogger.getGeneralItemListData('cartRedemptionOfferBottemSheet');

/**
 * Has to be mounted anew for each opening, because its view event is tied to mounting.
 */
function AllOffers({ offers, onClosed }: { offers: readonly Product[]; onClosed: () => void }) {
  const navigation = useAppNavigation();
  // Reported once each time the sheet opens.
  const report = useEffectEvent(() => {
    FAEventLogger.sendGeneralViewItemListEventLog({ ...sheet, products: offers, previousRouteName: 'Cart' });
    UxcamService.setScreenTag(UxcamEventNames.Redemption_Cart_Bottom_Sheet);
  });
  // The effect event reads the current offers without being a dependency, so a change of the list
  // while the sheet is open sends no second view event.
  useEffect(() => report(), []);
  return (
    <AutoOpenSheet snapPoints={['80%']} onClosed={onClosed}>
      <Text {...testID(TestIds.cartRedemptionFullTitleText)} role="heading" style={styles.sheetTitle}>
        {I18n.t('cart.redemptionFullListTitle')}
      </Text>
      <ScrollView contentContainerStyle={styles.all}>
        <Text {...testID(TestIds.cartRedemptionFullItemMsgText)} style={styles.note}>
          {I18n.t('cart.redemptionItemMsg')}
        </Text>
        {offers.map((product, index) => (
          <RedemptionItemList
            key={product.code}
            navigation={navigation}
            redemptionItem={product}
            itemListData={sheet}
            openedIndex={index}
            uxcamEventLabel={AddToCartSourceLabels.REDEMPTION_CART_BOTTOM_SHEET}
          />
        ))}
      </ScrollView>
    </AutoOpenSheet>
  );
}

/** Products that are cheaper when bought together with those in the cart. */
export function RedemptionOfferSection() {
  const offers = useOffers();
  const navigation = useAppNavigation();
  const isFocused = useIsFocused();
  // The sheet exists only while this is true. Its onClosed must reset it, or the next press on the
  // link would change nothing and the sheet would not open again.
  const [isOpen, setIsOpen] = useState(false);
  // The effect below depends on this boolean and not on the list. Going from 4 offers to 3 reports
  // nothing, while going from none to 4, or coming back to the page, does.
  const hasOffers = offers.length > 0;
  // Reported once per visit.
  const report = useEffectEvent(() =>
    FAEventLogger.sendGeneralViewItemListEventLog({ ...listData, products: offers.slice(0, INITIAL_COUNT) }),
  );
  // Waits for both conditions, so offers that load while another page is in front are reported
  // when the shopper returns.
  useEffect(() => {
    if (isFocused && hasOffers) report();
  }, [isFocused, hasOffers]);
  // Comes after all hooks, so their order stays the same when the offers appear or vanish.
  if (!hasOffers) return null;
  return (
    <View style={styles.card}>
      <View {...testID(TestIds.cartRedemptionOfferHeaderView)} style={styles.head}>
        <Text role="heading" style={styles.title}>
          {I18n.t('cart.redemptionTitle')}
        </Text>
        {offers.length > INITIAL_COUNT && (
          <Touchable
            {...testID(TestIds.btnRedemptionofferRedemptionoffersectionTouchableOpacity1)}
            visibleSize={20}
            onPress={() => setIsOpen(true)}
          >
            <Text {...testID(TestIds.cartRedemptionViewAllText)} style={styles.link}>
              {I18n.t('cart.redemptionViewAll', { n: offers.length })}
            </Text>
          </Touchable>
        )}
      </View>
      <Text {...testID(TestIds.cartRedemptionItemMsgText)} style={styles.note}>
        {I18n.t('cart.redemptionItemMsg')}
      </Text>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
        {offers.slice(0, INITIAL_COUNT).map((product, index) => (
          <View key={product.code} {...testID(TestIds.cartRedemptionOfferItemView)} style={styles.offer}>
            <RedemptionItemList
              navigation={navigation}
              redemptionItem={product}
              index={index}
              itemListData={listData}
              uxcamEventLabel={AddToCartSourceLabels.REDEMPTION_CART}
            />
          </View>
        ))}
      </ScrollView>
      {isOpen && <AllOffers offers={offers} onClosed={() => setIsOpen(false)} />}
    </View>
  );
}

/**
 * Offers in the strip have a fixed width, as a horizontal scroll view gives its content no width
 * to fill.
 */
const styles = StyleSheet.create({
  card: { gap: 6, paddingVertical: 14, borderRadius: 12, backgroundColor: palette.card },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 14 },
  title: textStyles.subheading,
  link: textStyles.link,
  note: { ...textStyles.caption, paddingHorizontal: 14 },
  strip: { gap: 10, paddingHorizontal: 14, paddingTop: 6 },
  offer: { width: 300 },
  sheetTitle: {
    ...textStyles.heading,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderColor: palette.line,
    textAlign: 'center',
  },
  all: { gap: 10, padding: 14 },
});
