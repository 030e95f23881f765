/*
 * Turns a viewed, added or bought product into the parameters of a Facebook app event and hands
 * them to the SDK. The event's name decides twice: describe uses it to choose the product fields,
 * and logEvent uses it to choose the SDK method. Names other than the three known ones are dropped
 * without an error.
 */
import { Facebook } from '@/platform/sdk/facebook';

export const AppEventsConstants = {
  EVENT_NAME_ADDED_TO_CART: 'fb_mobile_add_to_cart',
  EVENT_NAME_VIEWED_CONTENT: 'fb_mobile_content_view',
  EVENT_NAME_PURCHASE: 'fb_mobile_purchase',
  EVENT_PARAM_CONTENT_TYPE: 'fb_content_type',
  EVENT_PARAM_CONTENT: 'fb_content',
  EVENT_PARAM_CONTENT_ID: 'fb_content_id',
  EVENT_PARAM_CURRENCY: 'fb_currency',
  EVENT_PARAM_NUM_ITEMS: 'fb_num_items',
} as const;
const names = AppEventsConstants;

interface Content {
  id?: string;
  quantity?: number;
}
interface EventData {
  /** One product, or all purchased products. */
  content?: Content | readonly Content[];
  valueInSum?: number | string;
  currency?: string;
  goodsId?: readonly string[];
  goodsQuantity?: readonly number[];
}

/**
 * Without content the result is empty, even if goodsId or goodsQuantity are given. For a purchase,
 * both lists are sent as JSON texts, so the quantities [1, 3] become the text '[1,3]'.
 */
function describe(
  name: string,
  { content, goodsId = [], goodsQuantity = [] }: EventData,
): Readonly<Record<string, string | number>> {
  if (!content) return {};
  if (name === names.EVENT_NAME_PURCHASE)
    return {
      [names.EVENT_PARAM_CONTENT]: JSON.stringify(content),
      [names.EVENT_PARAM_CONTENT_ID]: JSON.stringify(goodsId),
      [names.EVENT_PARAM_NUM_ITEMS]: JSON.stringify(goodsQuantity),
    };
  // The cast relies on callers passing an array of products for purchases only.
  const { id = '', quantity = 0 } = content as Content;
  if (name === names.EVENT_NAME_VIEWED_CONTENT) return { [names.EVENT_PARAM_CONTENT_ID]: id };
  // The single product is wrapped in a list, so that this parameter has the same form as in a
  // purchase.
  return {
    [names.EVENT_PARAM_CONTENT]: JSON.stringify([content]),
    [names.EVENT_PARAM_CONTENT_ID]: id,
    [names.EVENT_PARAM_NUM_ITEMS]: quantity,
  };
}

/** Reports conversions of advertisements: a product was viewed, added to the cart, or bought. */
const FacebookAppEvents = {
  logEvent(name: string, data: EventData) {
    const { valueInSum = 0, currency = 'HKD' } = data;
    // Amounts may be texts: '12.5' becomes 12.5, while an empty text gives NaN, which is then
    // replaced by 0.
    const value = Number.parseFloat(String(valueInSum)) || 0;
    const parameters = {
      [names.EVENT_PARAM_CONTENT_TYPE]: 'product',
      [names.EVENT_PARAM_CURRENCY]: currency,
      ...describe(name, data),
    };
    try {
      if (name === names.EVENT_NAME_PURCHASE) Facebook.logPurchase(value, currency, parameters);
      else if (name === names.EVENT_NAME_ADDED_TO_CART || name === names.EVENT_NAME_VIEWED_CONTENT)
        Facebook.logEvent(name, value, parameters);
    } catch {
      // A purchase must not fail because its report does.
    }
  },
};
export default FacebookAppEvents;
