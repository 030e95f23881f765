import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { palette } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { createScreenGuard } from '@/navigation/NavigationService';
import type { Store } from '@/services/delivery/records';
import AppStore from '@/store/AppStore';
import { showFailure } from '@/store/base/showFailure';
import CartActions from '@/store/cart/slice';
import { determineDeliveryMode } from '@/utils/cart/modes';
import { formatShopTime } from '@/utils/dates/clock';
import { ConfirmPop } from './ConfirmPop';
import { StoreItem } from './StoreItem';

interface Params extends Omit<ComponentProps<typeof StoreItem>, 'showDistance' | 'onClick'> {
  data: Store;
  isShowDistance?: boolean;
  showPickupStore?: boolean;
  /** The cart, in the form that analytics needs. */
  multiCart?: Parameters<typeof FAEventLogger.sendAddShippingInfoEventLog>[2];
  comeFrom?: string;
  /** The cart's pick-up store, if a product page has opened the list. */
  storePickUpInfo?: unknown;
  onComplete?: () => void;
  onClickItem?: (store: Store) => void;
}

const PICK_UP = 'ClickCollectExpress';

/**
 * True until the cart has changed. Otherwise, a double tap on the popup's button would also hit the list below it.
 * Shoppers who went back during a slow change can choose again.
 */
let isChanging = () => false;

/** Sets the cart's pick-up store, after asking the shopper. */
function changeStore({ data: store, showPickupStore = false, multiCart, comeFrom, onComplete }: Params) {
  const { name, address, addressData, pickupExpressEligible, zuduPayCollect, zuduSelfPickIsland } = store;
  const storeName = name || addressData?.districtText;
  const tier = (FeatureFlags.enableCCSLayout() && determineDeliveryMode(store)) || PICK_UP;
  if (isChanging()) return;
  const end =
    <Args extends unknown[]>(callback?: (...args: Args) => void) =>
    (...args: Args) => {
      isChanging = () => false;
      callback?.(...args);
    };
  ConfirmPop(() => {
    isChanging = createScreenGuard();
    const request = {
      address: { ...address },
      showPickupStore,
      deliveryMode: PICK_UP,
      storeId: name,
      storeName,
      regionCode: addressData?.regionCode,
      districtCode: addressData?.districtCode,
      comeFrom,
      pickupExpressEligible,
      zuduPayCollect,
      zuduSelfPickIsland,
    };
    AppStore.dispatch(CartActions.setPickUpStore(request, end(onComplete), end(showFailure)));
    FAEventLogger.sendChangeStoreEventLog(storeName);
    FAEventLogger.sendAddShippingInfoEventLog(tier, undefined, multiCart);
  });
}

/** A row in a list of stores. A tap selects the store. In a product's list, only express stores can be selected. */
export function renderItem(params: Params) {
  const { data, isShowDistance, comeFrom, cameFrom, storePickUpInfo, onClickItem } = params;
  const isOfProduct = (comeFrom === '' && cameFrom === 'PDP') || Boolean(storePickUpInfo && cameFrom);
  const row = {
    data,
    index: params.index,
    listLength: params.listLength,
    showDistance: isShowDistance,
    cameFrom,
    isHD: params.isHD,
    onHDClick: params.onHDClick,
    selectedCnCAddress: params.selectedCnCAddress,
  };
  const isOnlyShown = data.isHKExpressStore === false && isOfProduct;
  const show = onClickItem && (() => onClickItem(data));
  return (
    <>
      <StoreItem {...row} onClick={isOnlyShown ? show : () => changeStore(params)} />
      <View style={styles.line} />
    </>
  );
}

export const renderTitle = (index: number) => I18n.t(index === 0 ? 'delivery.address' : 'delivery.stores');

/** When the stock of the stores was last updated. */
export const formatStockUpdateTime = (time?: string, show = false) =>
  show && time ? formatShopTime(time, 'YYYY/MM/DD HH:mm') : '';

const styles = StyleSheet.create({ line: { height: 1, marginHorizontal: 16, backgroundColor: palette.line } });
