import type { CmsComponent, DeliveryMethods } from '@/services/product/pageRecords';

/** Staff may have left any field empty. */
export const givenText = (value: unknown) => (typeof value === 'string' ? value : '');

export interface Ways {
  /** What the shop's staff write of each delivery method, by its code. */
  deliveryMethods: Readonly<Record<string, CmsComponent>>;
  zuduSupportedDeliveryMethodsData: DeliveryMethods;
}

/** The ways in which a product can come, in its own order. Both kinds of collection are one to the shopper. */
export function waysOf({ deliveryMethods, zuduSupportedDeliveryMethodsData }: Ways) {
  const codes = (zuduSupportedDeliveryMethodsData.zuduSupportedDeliveryMethods ?? []).map((code) =>
    code === 'ClickAndCollectExpress' ? 'ClickAndCollect' : code,
  );
  return [...new Set(codes)].map((code) => deliveryMethods[code]).filter((way) => way !== undefined);
}
