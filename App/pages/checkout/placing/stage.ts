import type { CheckoutParams } from '@/navigation/params';
import type { CartWsDTO } from '@/services/cart/records';

/** The parts of the page that placing an order uses. */
export interface Stage extends Pick<CheckoutParams, 'isAdditional' | 'parentOrderDetail' | 'ccsErrorHandler'> {
  /** Sends what was typed last. Says whether the shop has taken it. */
  finishRemark: () => Promise<boolean>;
  /** Whether the shopper agrees to the terms. */
  askForTerms: () => Promise<boolean>;
  showOutOfStockSheet: (productCodes: readonly string[], cart: CartWsDTO) => void;
  scrollToPaymentMethod: () => void;
  scrollToDelivery: () => void;
  couponVoucherLargerHandler: () => void;
  /** Leads to where the recipient of a collected order is told. */
  askForRecipient: () => void;
  /** Leads to where the address can be chosen. */
  chooseAddress: () => void;
}
