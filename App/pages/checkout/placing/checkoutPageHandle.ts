import type { CheckoutParams } from '@/navigation/params';
import type { CartWsDTO } from '@/services/cart/records';

/** The parts of the page that placing an order uses. */
export interface CheckoutPageHandle extends Pick<
  CheckoutParams,
  'isAdditional' | 'parentOrderDetail' | 'ccsErrorHandler'
> {
  /** Saves the remark as last typed. Returns whether the server has accepted it. */
  finishRemark: () => Promise<boolean>;
  /** Whether the shopper agrees to the terms. */
  askForTerms: () => Promise<boolean>;
  showOutOfStockSheet: (productCodes: readonly string[], cart: CartWsDTO) => void;
  scrollToPaymentMethod: () => void;
  scrollToDelivery: () => void;
  couponVoucherLargerHandler: () => void;
  /** Opens the form for the recipient of a collected order. */
  askForRecipient: () => void;
  /** Opens the page where the address can be chosen. */
  chooseAddress: () => void;
}
