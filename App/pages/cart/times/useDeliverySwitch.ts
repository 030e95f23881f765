import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { CartApi } from '@/services/cart/CartApi';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { isCC } from '@/utils/cart/modes';

/** False also for a cart without a delivery method, which the page shows as home delivery. */
const isCollected = () => isCC(AppStore.getState().cart.currentCart);

/** Switches between home delivery and collection, with the member's usual address or store. */
export function useDeliverySwitch(refresh: () => void) {
  const navigation = useAppNavigation();

  const handleFailure = () => {
    alertError({ content: I18n.t('ccs.deliveryFailed') });
    // Without an answer, the change may still have been made.
    refresh();
  };
  const openDelivery = () => navigation.singlePush('Delivery', { comeFrom: 'cart', isCCMethod: !isCollected() });

  async function switchToPickup() {
    const store = await CartApi.getPreferenceAddress({ type: 'PICKUP_IN_STORE' });
    // The shopper may be choosing a destination on another page by now.
    if (!navigation.isFocused()) return;
    if (!store.storeNumber) return openDelivery();
    const lang = AppStore.getState().base.session?.lang;
    const storeId = store.posId ?? `zuvar_${store.storeNumber}_${lang}`;
    AppStore.dispatch(CartActions.setPickUpStore({ storeId, ...store }, refresh, handleFailure));
  }
  async function switchToHomeDelivery() {
    if (AppStore.getState().account.addressList?.length === 0)
      return navigation.singlePush('AddressAdd', { emptyAddress: true, comeFrom: 'CART_PAGE_HEADER' });
    const { address } = await CartApi.getPreferenceAddress({ type: 'HOME' });
    if (!navigation.isFocused()) return;
    if (!address?.id) return openDelivery();
    AppStore.dispatch(CartActions.setDeliveryAddress(address, refresh, handleFailure));
  }

  const change = async () => {
    if (!FeatureFlags.enableCartHeaderButtonAutoSelectAddress()) {
      FAEventLogger.sendEnterDeliveryPageEventLog();
      return openDelivery();
    }
    // A tap on the checkout button would order for the previous destination.
    const hideLoading = Loading.hold();
    await (isCollected() ? switchToHomeDelivery() : switchToPickup()).catch(handleFailure);
    hideLoading();
  };
  return () => void change();
}
