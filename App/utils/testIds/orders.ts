export const ordersTestIds = ['txtOrderStatus'] as const;
