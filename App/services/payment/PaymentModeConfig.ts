import AppStore from '@/store/AppStore';

const checkout = () => AppStore.getState().base.buConfig?.CHECKOUT;

/** The shop's payment settings, read from the store on each call. */
export const PaymentModeConfig = {
  /** The payment mode for credit cards. Its payment form is part of the response to placing the order. */
  visaMasterPaymentCode: () => String(checkout()?.CREDIT_CARD_PAYMENT_MODE_CODE || 'CreditCardFullMPGS'),
  hideSaveCardBtnPaymentModeList: () => String(checkout()?.HIDE_SAVE_CARD_BTN_PAYMENT_MODE_LIST ?? '').split(','),
  showClearSavedCardBanner() {
    const { ALWAYS_DISPLAY_CLEAR_TOKEN_BANNER: always, MISSING_TOKEN_DISPLAY_CLEAR_TOKEN_BANNER: withoutCard } =
      checkout() ?? {};
    return Boolean(always || (withoutCard && !AppStore.getState().account.creditCardList?.length));
  },
};
