import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { batchAddProduct } from '@/components/cart/batchAddProduct';
import { HeaderBlueBg } from '@/components/header/HeaderBlueBg';
import { Image } from '@/components/kit/image';
import { SearchHeader } from '@/components/listing/SearchHeader';
import { Loading } from '@/components/loading/Loading';
import { GoodsCard } from '@/components/product/GoodsCard';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import type { AddToCartParams } from '@/store/cart/adding/addRequest';
import { quantityOf } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { hasHomeDestination, hasFreeDelivery } from './freeDelivery';

function FreeDelivery() {
  const isHome = useSelector(({ cart }: RootState) => hasHomeDestination(cart.currentCart));
  return (
    <View style={styles.free}>
      <Text {...testID(TestIds.txtFreeDelivery)} style={styles.freeText}>
        {I18n.t(isHome ? 'cart$.freeHomeDelivery' : 'cart$.freeStorePickUp')}
      </Text>
      <Image source={Images.storeStaff} style={styles.staff} />
    </View>
  );
}

interface OfferProps {
  product: Product;
  index: number;
}

/** Adds the first item of a product at once, and blocks the page until it is in the cart. */
function addOffer({ product, index }: OfferProps, request: AddToCartParams) {
  const isFirst = !quantityOf(AppStore.getState(), request.itemCode);
  if (isFirst) Loading.showTransparent();
  const onFinish = isFirst ? Loading.hidden : undefined;
  batchAddProduct({ data: product, itemIndex: index }, { ...request, onFinish }, { isImmediate: isFirst });
}

const OfferProduct = ({ product, index }: OfferProps) => (
  <View {...testID(TestIds.btnCartlistAddonoffersTouchableOpacity1)}>
    <GoodsCard
      data={product}
      itemIndex={index}
      isUnreported
      horizontal
      nameID={TestIds.txtAddonOfferProductName}
      stepperID={TestIds.btnAddOnOffer}
      onAddToCart={(request) => request && addOffer({ product, index }, request)}
    />
  </View>
);

/** Suggests products for a cart that is below the minimum for free delivery. */
export default function AddOnOffers() {
  const [isFree] = useState(() => hasFreeDelivery(AppStore.getState().cart.currentCart));
  const products = useSelector(({ cart }: RootState) => cart.redemptionList.products);
  useEffect(() => {
    if (!isFree) AppStore.dispatch(CartActions.getRedemptionList());
  }, [isFree]);

  return (
    <View style={styles.page}>
      <SearchHeader
        iconOnly
        name={I18n.t('cart$.moreFromLMT')}
        extraComponent={<HeaderBlueBg style={StyleSheet.absoluteFill} />}
      />
      {isFree ? (
        <FreeDelivery />
      ) : (
        <ScrollView contentContainerStyle={styles.list}>
          {products?.map((product, index) => (
            <OfferProduct key={product.code ?? index} product={product} index={index} />
          ))}
        </ScrollView>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  list: { ...centeredColumn, gap: 10, padding: 12 },
  free: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 32 },
  freeText: { ...textStyles.heading, textAlign: 'center' },
  staff: { width: 160, height: 140 },
});
