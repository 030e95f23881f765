import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import type { Order } from '@/services/orders/records';
import { App } from '../../../../tests/app';
import { SwipeableOrderCard } from './SwipeableOrderCard';
import { thumbnailsOf } from './Thumbnails';

const voucher = { product: { zuduIsVirtualProduct: true } };

it.each<[Order, way: string, hasTime: string | undefined]>([
  [{ deliveryType: 'HOME' }, 'Home delivery', 'Delivery time'],
  [{ deliveryType: 'PICKUP_MIXED' }, 'Click & collect', 'Pick-up time'],
  [{ deliveryType: 'HOME', sddCartType: 'MIXED' }, 'Home deliveryDelivered by the supplier', 'Delivery time'],
  [{ deliveryType: 'HOME', sddCartType: 'SDD_ONLY' }, 'Delivered by the supplier', undefined],
  [{ deliveryType: 'PICKUP_EXPRESS', entries: [voucher, voucher] }, '—', 'Pick-up time'],
  [{ deliveryType: 'HOME', entries: [voucher, {}] }, 'Home delivery', 'Delivery time'],
])('shows an order with %o as "%s"', async (order, way, time) => {
  render(
    <App>
      <NavigationContainer>
        <SwipeableOrderCard data={{ ...order, displayCode: '1' }} showImg />
      </NavigationContainer>
    </App>,
  );
  const card = screen.getByTestId('btnHistoryOrders');
  expect(card.textContent.replace('\n', '')).toContain(`Delivery method${way}`);
  expect(/(Delivery|Pick-up) time/.exec(card.textContent)?.[0]).toBe(time);
  // A missing total or rating count must not break the card.
  expect(card).toHaveTextContent('$0.00');
  expect(await screen.findByRole('button', { name: 'Rate products (0), 1' })).toBeDisabled();
});

it('shows front images of the products if the order details are known', () => {
  const pictures = (...names: string[]) => names.map((name) => ({ format: name.slice(1), url: `https://a/${name}` }));
  const product = { images: pictures('1zoom', '1thumbnail'), regularProductFrontImages: pictures('2thumbnail') };
  const recent = { entries: [{ product }, {}] };
  const listed = { orderEntryHistoryDataList: [{ productImageUrl: 'https://a/3' }] };
  expect([
    thumbnailsOf(listed, recent, true),
    thumbnailsOf(listed, recent, false),
    thumbnailsOf(listed, undefined, true),
  ]).toEqual([['https://a/2thumbnail', undefined], ['https://a/1thumbnail', undefined], ['https://a/3']]);
});
