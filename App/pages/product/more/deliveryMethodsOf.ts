import type { CmsComponent, DeliveryMethods } from '@/services/product/pageRecords';

/** A field's text. Editors may leave any field empty. */
export const textOrEmpty = (value: unknown) => (typeof value === 'string' ? value : '');

export interface Ways {
  /** The editors' texts about each delivery method, by its code. */
  deliveryMethods: Readonly<Record<string, CmsComponent>>;
  zuduSupportedDeliveryMethodsData: DeliveryMethods;
}

/** The product's delivery methods, in its own order. Express collection is merged with normal collection. */
export function deliveryMethodsOf({ deliveryMethods, zuduSupportedDeliveryMethodsData }: Ways) {
  const codes = (zuduSupportedDeliveryMethodsData.zuduSupportedDeliveryMethods ?? []).map((code) =>
    code === 'ClickAndCollectExpress' ? 'ClickAndCollect' : code,
  );
  return [...new Set(codes)].map((code) => deliveryMethods[code]).filter((method) => method !== undefined);
}
