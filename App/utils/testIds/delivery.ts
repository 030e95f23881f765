export const deliveryTestIds = [] as const;
