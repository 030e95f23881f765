import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { AddressLoadStatus } from '@/components/delivery/AddressLoadStatus';
import { useRestoreExpressCart } from '@/components/express/useEnsureExpressCart';
import { ShopHeader } from '@/components/header/ShopHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { onBackKey } from '@/platform/backKey';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { backToStandardMode } from '@/store/express/backToStandardMode';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { ContentList } from './ContentList';
import { Tip } from './Tip';

const WITHIN_EXPRESS = ['Checkout', 'ExpressCart', 'ExpressHomeScreen', 'ExpressCartEmptyDelivery'];

/** Returns to the previous page, or leaves express shopping, which requires an address. */
function leave({ comeFrom = '', canGoBack }: RouteParams['SelectAddress']) {
  const { deliveryAddress, pickupStore } = AppStore.getState().cart.currentCart;
  if (WITHIN_EXPRESS.includes(comeFrom)) NavigationService.goBack();
  else if (['Tab', 'ExpressIntroScreen'].includes(comeFrom) || !deliveryAddress || !pickupStore)
    void backToStandardMode();
  else if (canGoBack) NavigationService.goBack();
  else NavigationService.jump({ name: 'ExpressTabs' });
}

/** Lets the member choose the address for express orders. */
export default function SelectAddress() {
  const { params } = useRoute<RouteProp<RouteParams, 'SelectAddress'>>();
  const { comeFrom } = params;
  const navigation = useNavigation();
  const addresses = useSelector(({ account }: RootState) => account.addressList);

  // The chosen address is saved in the current cart, which has to be the express one.
  useRestoreExpressCart(true, () => NavigationService.goBack());
  useEffect(() => {
    if (!AppStore.getState().account.addressList)
      AppStore.dispatch(CartActions.getExpressCart({ usage: 'TO_EXPRESS' }));
    AppStore.dispatch(CartActions.getDeliveryMode());
  }, []);
  useEffect(
    () =>
      onBackKey((isEscape) => {
        const leaves = !isEscape && navigation.isFocused();
        if (leaves) setTimeout(leave, 0, params);
        return leaves;
      }),
    [navigation, params],
  );

  return (
    <View {...testID(TestIds.deliveryAddressExpressViewSelectAddress)} style={styles.page}>
      <ShopHeader title={I18n.t('express.selectAddressTitle')} clickGoBack={() => leave(params)} />
      {addresses?.length ? (
        <View style={styles.content}>
          <Tip label={I18n.t('selectDistrict.description')} />
          <ContentList
            comeFrom={comeFrom ?? 'ExpressSelectAddress'}
            initExpress={comeFrom === 'Tab'}
            changeExpressAddress={params.changeExpressAddress}
          />
        </View>
      ) : (
        <View style={[styles.content, styles.empty]}>
          {addresses ? (
            <>
              <Image source={Images.expressDeliveryNoAddressIcon} style={styles.picture} />
              <Text style={textStyles.label}>{I18n.t('express.noAddressLabel')}</Text>
            </>
          ) : (
            <AddressLoadStatus />
          )}
        </View>
      )}
      <HalfRoundButton
        title={I18n.t('checkout$.addNewAddress')}
        onPress={() => NavigationService.navigate('AddressAdd', { isBilling: false, emptyAddress: true, comeFrom })}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  content: { flex: 1, backgroundColor: palette.page },
  empty: { alignItems: 'center', justifyContent: 'center', gap: 24 },
  picture: { width: 187, height: 131 },
  button: { position: 'relative' },
});
