/*
 * Checks in a single case how delivery codes are merged, looked up and dropped.
 */
import { expect, it } from 'vitest';
import { deliveryMethodsOf } from './deliveryMethodsOf';

it('lists each delivery method once, in the order of the product', () => {
  // The express code becomes `ClickAndCollect` and keeps its first place, so the later one is a
  // duplicate. `Unknown` has no entry below and is left out.
  const zuduSupportedDeliveryMethods = ['ClickAndCollectExpress', 'Unknown', 'HomeDelivery', 'ClickAndCollect'];
  const deliveryMethods = { HomeDelivery: { uid: 'HomeDelivery' }, ClickAndCollect: { uid: 'ClickAndCollect' } };
  const ways = deliveryMethodsOf({
    deliveryMethods,
    zuduSupportedDeliveryMethodsData: { zuduSupportedDeliveryMethods },
  });
  expect(ways.map(({ uid }) => uid)).toEqual(['ClickAndCollect', 'HomeDelivery']);
});
