import type { ServerMessage } from '@/services/base/records';
import type { Address } from '@/services/account/records';
import { defineActions, storing } from '../defineActions';

type Record_ = Readonly<Record<string, unknown>>;
/** A cart as the commerce platform sends it. */
export interface Cart {
  code?: string;
  guid?: string;
  cartUsage?: string;
  totalUnitCount?: number;
  entries?: readonly Record_[];
  deliveryAddress?: Address;
  [field: string]: unknown;
}
export interface CartState {
  guid?: string;
  currentCart?: Cart;
  updatingProduct?: boolean;
  isAdditionalOrderEntry?: boolean;
  deliveryModeList?: Record_;
  checkoutMsg?: readonly ServerMessage[];
  shopbackid?: string;
  loadingApi?: boolean;
}
export const INITIAL_STATE: CartState = {};

const setters = {
  setAnonymousGUID: (guid?: string) => ({ guid: guid || undefined }),
  setIsAdditionalOrderEntry: (isAdditionalOrderEntry: boolean) => ({ isAdditionalOrderEntry }),
  setCurrentCart: (currentCart: Cart) => ({ currentCart }),
  setDeliveryModeList: (deliveryModeList: Record_) => ({ deliveryModeList }),
  setShopbackid: (shopbackid: string) => ({ shopbackid }),
  setCheckoutMessage: (checkoutMsg: readonly ServerMessage[]) => ({ checkoutMsg }),
  setCartLoadingApi: (loadingApi: boolean) => ({ loadingApi }),
  setUpdatingProduct: (updatingProduct: boolean) => ({ updatingProduct }),
} satisfies Record<string, (...args: never[]) => Partial<CartState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  addToCartSuccess: (data: { response: Record_ }) => ({ data }),
  setDeliveryAddress: (address: Address) => ({ address }),
  resetCartInfo: () => ({}),
  setAddItemCache: (params: object) => ({ params }),
  resetAllState: () => ({}),
  getLatestCart: (params?: object) => ({ params }),
  getDeliveryMode: () => ({}),
});
export default creators;
export const CartTypes = types;

export const reducer = reducerOf(INITIAL_STATE, storing(setters));
