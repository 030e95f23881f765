/*
 * Checks that the delivery row follows the list of supported ways rather than the order of the
 * method map. "From a store" is expected first and once, because the express way leads the list;
 * "Unknown" adds no name.
 */
import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import DetailDeliveryMethod from './DetailDeliveryMethod';

it('names each way of delivery once, in the order of the product', () => {
  const ways = ['ClickAndCollectExpress', 'Unknown', 'HomeDelivery', 'ClickAndCollect'];
  render(
    <DetailDeliveryMethod
      deliveryMethods={{
        HomeDelivery: { uid: 'HomeDelivery', displayName: 'To your door' },
        ClickAndCollect: { uid: 'ClickAndCollect', displayName: 'From a store', deliveryTips: 'Tomorrow' },
      }}
      zuduSupportedDeliveryMethodsData={{ zuduSupportedDeliveryMethods: ways }}
    />,
  );
  expect(screen.getAllByText(/To your door|From a store/).map(({ textContent }) => textContent)).toEqual([
    'From a store',
    'To your door',
  ]);
});
