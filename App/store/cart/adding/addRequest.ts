import type { AnyList, Product } from '@/analytics/events/records';
import type { Recommendation, SearchDetail, TrackedProduct } from '@/analytics/recommendation/records';
import type { CartModification } from '@/services/cart/records';

type ReportedProduct = Product & TrackedProduct;
interface AddAnswer {
  response: CartModification;
  /** Pieces that have come into the cart. Negative when some went out. */
  added?: number;
}

/** What a control asks for, for one product. */
export interface AddToCartParams {
  /** With or without "BP_". */
  itemCode: string;
  /** Pieces that the cart is to hold. From "PDP": pieces on top of those that it holds. */
  quantity: number;
  /** Donated pieces. Only an add of a single product has them; any other leaves those in the cart alone. */
  donationQty?: number;
  /** Where the product is in its list. */
  itemIndex?: number;
  comeFrom?: string;
  uxcamEventLabel?: string;
  /** A success is not announced. */
  hideMsg?: boolean;
  inCart?: boolean;
  /** The control stands so low that a message above the tab bar would cover it. */
  isLast?: boolean;
  isAdditionalCart?: boolean;
  facebookEventPrice?: number;
  /** The product and its list, where the control's own properties name none. */
  data?: ReportedProduct;
  eventParams?: AnyList;
  nexoReferrerData?: Recommendation;

  // Exactly one of these three ends a request, and `onFinish` follows it.
  addToCartSuccess?: (answer: AddAnswer) => void;
  /** It was refused, needed no request, or gave way to a newer one for the same product. `quantity` holds now. */
  onFailure?: (quantity: number) => void;
  /** The server could not be reached, or refused everything that was sent with it. */
  addToCartFailure?: () => void;
  onFinish?: () => void;
}

/** What a control's properties tell about its place in the app. Events and messages depend on it, the cart does not. */
export interface AddContext {
  data?: ReportedProduct;
  itemIndex?: number;
  itemListData?: AnyList;
  componentId?: string;
  nexoReferrerData?: Recommendation;
  nexoClickSearchResultDetail?: SearchDetail;
  toastBottom?: boolean;
  redemptionItem?: unknown;
  isAdditionalCart?: boolean;
  comeFrom?: string;
  /** What else to do after a success. The store is already up to date by then. */
  addToCartSuccess?: (answer: AddAnswer) => void;
}
