/** Numeric codes of the payment methods. */
export const payments = [
  { id: 1, icon: 'applePay', name: 'Apple Pay', payMode: '11', channel: '1010' },
  { id: 2, icon: 'visaMasterCard', name: 'VISA / Master', payMode: '10', channel: '1011' },
  { id: 3, icon: 'americanExpress', name: 'American Express', payMode: '12', channel: '1012' },
  { id: 4, icon: 'unionPay', name: 'Union Pay', payMode: '13', channel: '1013' },
  { id: 5, icon: 'aliPay', name: 'Alipay', payMode: '14', channel: '1014' },
] as const;

/** The payment type for Alipay's own form. */
export const wireCard = 0;
