/*
 * Checks what is recorded when conversions are reported, first before Facebook is started and then
 * with one table row per case. The order matters: the first test needs an SDK that has not been
 * started, and nothing here stops it again.
 */
import { expect, it } from 'vitest';
import { recorder } from '@/platform/recorder';
import { Facebook } from '@/platform/sdk/facebook';
import FacebookAppEvents from './FacebookAppEvents';

const common = { fb_content_type: 'product', fb_currency: 'HKD' };

it('sends nothing before the customer has consented', () => {
  FacebookAppEvents.logEvent('fb_mobile_purchase', { valueInSum: 1 });
  expect(recorder.list()).toEqual([]);
});

// The view with quantity 9 shows that views report only the ID, and its '12.5' shows that a text
// amount arrives as a number.
it.each<[string, Parameters<typeof FacebookAppEvents.logEvent>[1], unknown]>([
  [
    'fb_mobile_add_to_cart',
    { content: { id: 'BP_1', quantity: 2 } },
    [0, { ...common, fb_content: '[{"id":"BP_1","quantity":2}]', fb_content_id: 'BP_1', fb_num_items: 2 }],
  ],
  [
    'fb_mobile_content_view',
    { content: { id: 'BP_1', quantity: 9 }, valueInSum: '12.5', currency: 'USD' },
    [12.5, { ...common, fb_currency: 'USD', fb_content_id: 'BP_1' }],
  ],
  ['fb_mobile_content_view', {}, [0, common]],
  [
    'fb_mobile_purchase',
    { content: [{ id: 'A' }, { id: 'B' }], goodsId: ['A', 'B'], goodsQuantity: [1, 3], valueInSum: 40 },
    [
      40,
      'HKD',
      { ...common, fb_content: '[{"id":"A"},{"id":"B"}]', fb_content_id: '["A","B"]', fb_num_items: '[1,3]' },
    ],
  ],
  ['fb_else', {}, undefined],
])('reports %s with the data %o', (name, data, details) => {
  // Clearing after the start leaves the event under test as the first record. An unknown name such
  // as 'fb_else' records nothing, so its details are undefined.
  Facebook.start();
  recorder.clear();
  FacebookAppEvents.logEvent(name, data);
  expect(recorder.list()[0]?.details).toEqual(details);
});
