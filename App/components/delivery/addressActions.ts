import { FeatureFlags } from '@/config/FeatureFlags';
import { NavigationService } from '@/navigation/NavigationService';
import type { CartAddress } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import AccountActions from '@/store/account/slice';
import { showFailure } from '@/store/base/showFailure';
import CartActions from '@/store/cart/slice';
import { cncDeliveryMode, isCC } from '@/utils/cart/modes';

/** What the cart page is told where it shows deliveries in groups. */
export interface AddressChosen {
  isUpdateDeliveryMode: true;
  deliveryMode: string;
  setDefaultAddress?: true;
}
type OnComplete = (result?: AddressChosen) => void;
type Chosen = CartAddress & { comeFrom?: string };

const { dispatch } = AppStore;
const chosen: AddressChosen = { isUpdateDeliveryMode: true, deliveryMode: cncDeliveryMode.homeDelivery };
const isForGroups = ({ comeFrom }: Chosen) => FeatureFlags.enableCCSLayout() && comeFrom === 'cart';

/** Has the cart delivered to an address, and leaves the list. */
export function chooseAddress(address: Chosen, then: { goesBack?: boolean; onComplete?: OnComplete }) {
  const { goesBack, onComplete } = then;
  const leave = () => {
    if (onComplete && isForGroups(address)) onComplete(chosen);
    else onComplete?.();
    if (!onComplete || goesBack) NavigationService.goBack();
  };
  dispatch(CartActions.setDeliveryAddress(address, leave, showFailure));
}

/** Makes an address the usual one. A cart that is collected stays so, unless the member is choosing where it goes. */
export function makeDefault(
  address: Chosen,
  { isChoice, onComplete }: { isChoice?: boolean; onComplete?: OnComplete },
) {
  if (isChoice || !isCC(AppStore.getState().cart.currentCart)) {
    const tell = isForGroups(address) ? () => onComplete?.({ ...chosen, setDefaultAddress: true }) : undefined;
    dispatch(CartActions.setDeliveryAddress(address, tell));
  }
  dispatch(AccountActions.setDefaultAddress({ id: address.id ?? '' }, false));
}
