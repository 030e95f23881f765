import { useRoute } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { SheetHost } from '@/components/sheet/SheetHost';
import type { PlpPdpSplitState } from '@/components/split/usePlpPdpSplit';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import type { Product } from '@/services/product/records';
import { store } from '@/store';
import { quantityOf } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { TestIds } from '@/utils/testIds';
import { Screens } from '../../../tests/Screens';
import { TestProviders } from '../../../tests/TestProviders';
import { RedemptionOffer } from './RedemptionOffer';

const tea = {
  code: '101',
  name: 'Green Tea',
  masterBrand: { code: 'leafmoor', name: 'Leafmoor' },
  zuduSupportedDeliveryMethods: ['HomeDelivery', 'ClickAndCollect'],
};
const cake = { code: '102', name: 'Plum Cake', zuduSupportedDeliveryMethods: ['ClickAndCollect'] };
const opened = vi.fn();
function Opened() {
  const { name, params } = useRoute();
  opened(name, params);
  return null;
}

async function open(...products: Product[]) {
  const split: Partial<PlpPdpSplitState> = { canSplitHere: false };
  const Listing = () => <RedemptionOffer products={products} split={split as PlpPdpSplitState} />;
  render(
    <TestProviders store={store}>
      <SheetHost>
        <Screens of={{ ProductListing: Listing, ProductDetail: Opened, PromotionBrand: Opened, Delivery: Opened }} />
      </SheetHost>
    </TestProviders>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Choose a special-price product' }));
  await screen.findByText('Yours at a special price');
}
const rowOf = (name: string) => screen.getByRole('link', { name }).parentElement as HTMLElement;

void FirebaseAnalytics.setCollectionEnabled(true);
beforeEach(() => {
  store.dispatch(CartActions.setCurrentCart({ selectedDistrict: 'EAST', deliveryMode: { type: 'HOME' } }));
  opened.mockClear();
  recorder.clear();
});

it.each([
  ['all', [tea], /Add products from this offer to your cart/, 1],
  ['some', [tea, cake], /Some of these are not available/, 1],
  ['none', [cake], /These are not available with your delivery method/, 0],
])('says that %s of the products are available, and adds no others', async (_, products, message, steppers) => {
  await open(...products);
  expect(document.body).toHaveTextContent(message);
  expect(screen.queryAllByTestId(TestIds.btnPdpAddToCart)).toHaveLength(steppers);
  expect(screen.queryAllByRole('button', { name: 'Change delivery' })).toHaveLength(1 - steppers);
});

it('opens a product, and logs the tap once', async () => {
  await open(cake, tea);
  fireEvent.click(screen.getByRole('link', { name: 'Leafmoor Green Tea' }));
  const page = { itemCode: '101', isExpressDelivery: false, baseProductData: tea };
  await waitFor(() => expect(opened.mock.calls).toEqual([['ProductDetail', page]]));
  expect(recorder.list('Firebase Analytics').filter(({ call }) => call === 'select_item')).toHaveLength(1);
});

it('opens the brand', async () => {
  await open(tea);
  fireEvent.click(within(rowOf('Leafmoor Green Tea')).getByRole('link', { name: 'Leafmoor' }));
  await waitFor(() =>
    expect(opened.mock.calls).toEqual([['PromotionBrand', { brandCode: 'leafmoor', name: 'Leafmoor' }]]),
  );
});

it('adds a product to the cart', async () => {
  await open(tea);
  fireEvent.click(screen.getByTestId(TestIds.btnPdpAddToCart));
  await waitFor(() => expect(quantityOf(store.getState(), '101')).toBe(1));
});
