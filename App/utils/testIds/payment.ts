export const paymentTestIds = [
  'btnCreditCardMethod',
  'btnPaymentmethodPaymentmethodTouchableOpacity1',
  'btnPaymentmethodPaymentmethodTouchableOpacity2',
  'btnPaymentmethodPaymentmethodTouchableOpacity3',
  'checkoutInputPaymentSixDigitPart1',
  'checkoutInputPaymentSixDigitPart2',
  'viewSaveCreditForNext',
  'viewSavedCreditCardMethod',
] as const;
