import type { AnyItemListRef, Product } from '@/analytics/events/records';
import type { Recommendation, SearchDetail, TrackedProduct } from '@/analytics/recommendation/records';
import type { CartModification } from '@/services/cart/records';

type ReportedProduct = Product & TrackedProduct;
interface AddAnswer {
  response: CartModification;
  /** Quantity added to the cart. Negative if items were removed. */
  added?: number;
}

/** A request by a stepper or button to change the quantity of one product. */
export interface AddToCartParams {
  /** With or without "BP_". */
  itemCode: string;
  /** The new total in the cart. With `comeFrom: 'PDP'`, the quantity to add to it. */
  quantity: number;
  /** Donated quantity. Only `addProduct` uses it; queued adds leave the donated quantity in the cart unchanged. */
  donationQty?: number;
  /** Position of the product in its list. */
  itemIndex?: number;
  comeFrom?: string;
  uxcamEventLabel?: string;
  /** Shows no message on success, unless there was too little stock for all of it. */
  hideMsg?: boolean;
  inCart?: boolean;
  /** The control is in the last row, where a message above the tab bar would cover it. */
  isLast?: boolean;
  isAdditionalCart?: boolean;
  facebookEventPrice?: number;
  /** The product and its list, if the control's own props don't include them. */
  data?: ReportedProduct;
  eventParams?: AnyItemListRef;
  nexoReferrerData?: Recommendation;
  /** Called with the quantity that was added, for analytics. That can be less than requested. */
  reportAdded?: (quantity: number) => void;

  // Exactly one of these three callbacks is called for each request, followed by `onFinish`.
  addToCartSuccess?: (answer: AddAnswer) => void;
  /**
   * The request was refused, carried out only in part, unnecessary, or replaced by a newer one for the same product.
   * `quantity` is the current one.
   */
  onFailure?: (quantity: number) => void;
  /** The server could not be reached, or refused the whole batch. */
  addToCartFailure?: () => void;
  onFinish?: () => void;
}

/** Props of the control that say where in the app it is. Analytics and messages depend on them, the cart does not. */
export interface AddContext {
  data?: ReportedProduct;
  itemIndex?: number;
  itemListData?: AnyItemListRef;
  componentId?: string;
  nexoReferrerData?: Recommendation;
  nexoClickSearchResultDetail?: SearchDetail;
  toastBottom?: boolean;
  redemptionItem?: unknown;
  isAdditionalCart?: boolean;
  comeFrom?: string;
  /** Called after a success, when the store is already up to date, but not for additional carts. */
  addToCartSuccess?: (answer: AddAnswer) => void;
}
