import { useRoute } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Profiler, useState, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { UserApi } from '@/services/account/UserApi';
import type { Product } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { quantityOf } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { TestIds } from '@/utils/testIds';
import { Screens } from '../../../tests/Screens';
import type { GoodsCardProps } from './cardProps';
import { GoodsCard } from './GoodsCard';

const money = (value: number) => ({ value, formattedValue: `HK$${value.toFixed(2)}` });
const tea: Product = {
  code: 'BP_101',
  name: 'Green Tea',
  masterBrand: { name: 'Leafmoor' },
  contentSizeUnit: '20 bags',
  zuduPrice: money(30),
  categoryNameLevels: [{ code: '04', name: 'Drinks' }],
  zuduSupportedDeliveryMethod: ['HomeDelivery', 'ClickAndCollect'],
  maxOrderQuantity: 24,
  stock: { stockLevelStatus: 'inStock', stockLevel: 9 },
};
const delivered = { selectedDistrict: 'EAST', deliveryMode: { type: 'HOME' } };

const opened = vi.fn();
function Opened() {
  const { name, params } = useRoute();
  opened(name, params);
  return null;
}

function open(card: Partial<GoodsCardProps> = {}) {
  return openListing(() => <GoodsCard data={tea} itemIndex={3} {...card} />);
}
function openListing(Listing: () => ReactNode) {
  return render(
    <Provider store={store}>
      <Screens
        of={{ ProductListing: Listing, ProductDetail: Opened, Delivery: Opened, Login: Opened }}
        params={{ level: 1 }}
      />
    </Provider>,
  );
}
const link = () => screen.getByRole('link', { hidden: true });
void FirebaseAnalytics.setCollectionEnabled(true);
const events = () => recorder.list('Firebase Analytics').map(({ call }) => call);
async function tapPlus() {
  fireEvent.click(screen.getByTestId(TestIds.btnPdpAddToCart));
  await act(() => vi.advanceTimersByTimeAsync(300));
}

beforeEach(() => {
  vi.useFakeTimers();
  store.dispatch(CartActions.setCurrentCart(delivered));
  const { pendingChanges } = store.getState().cart;
  store.dispatch(CartActions.settleQuantities(pendingChanges.map(({ id }) => id)));
  opened.mockClear();
  recorder.clear();
  return () => vi.useRealTimers();
});

it('opens its product once, and passes on the list that it is in', () => {
  open();
  expect(link()).toHaveAccessibleName('Leafmoor Green Tea, 20 bags, $30.00');
  fireEvent.click(link());
  fireEvent.click(link());
  const list = { item_list_id: 'category_04_undefined', item_list_name: 'category_Drinks_undefined' };
  const params = { itemCode: '101', itemIndex: 3, baseProductData: tea, itemListData: list };
  expect(opened.mock.calls).toMatchObject([['ProductDetail', params]]);
  expect(events().filter((name) => name === 'select_item')).toHaveLength(1);
});

it('describes everything it shows to screen readers', () => {
  const offer = { zuduMarkDownPrice: money(28), promotionFirstTag: 'Two for one', averageRating: 4.6 };
  open({ data: { ...tea, ...offer } });
  expect(link()).toHaveAccessibleName(
    'Leafmoor Green Tea, 20 bags, $28.00, was $30.00, Two for one, 4.6 out of 5 stars',
  );
  expect(screen.getByTestId(TestIds.btnPdpAddToCart)).toHaveAccessibleName('Add to cart, Leafmoor Green Tea 20 bags');
});

it('adds the product to the cart, and updates its quantity at once', async () => {
  open();
  await tapPlus();
  expect(quantityOf(store.getState(), '101')).toBe(1);
  fireEvent.click(screen.getByTestId(TestIds.btnPlus));
  expect(quantityOf(store.getState(), '101')).toBe(2);
  expect(opened).not.toHaveBeenCalled();
});

it.each<Product>([{ maxOrderQuantity: 1 }, { maxOrderQuantity: undefined, zuduMaxOrderQuantity: 1 }])(
  'adds no more than the record %o allows',
  async (limit) => {
    open({ data: { ...tea, ...limit } });
    await tapPlus();
    fireEvent.click(screen.getByTestId(TestIds.btnPlus));
    expect(quantityOf(store.getState(), '101')).toBe(1);
  },
);

it.each([
  ['saves a quantity that is still being typed when the shopper goes back', delivered, 5],
  // The question would replace the step back.
  ['does not ask for a delivery place when the shopper goes back while typing', { entries: [] }, 1],
])('%s', async (_, cart, quantity) => {
  open();
  await act(async () => NavigationService.push('ProductListing', { categoryCode: '04' }));
  const last = (testID: string) => screen.getAllByTestId(testID).at(-1)!;
  fireEvent.click(last(TestIds.btnPdpAddToCart));
  await act(() => vi.advanceTimersByTimeAsync(300));
  act(() => void store.dispatch(CartActions.setCurrentCart(cart)));
  fireEvent.click(last(TestIds.btnAddToCartWithValue));
  fireEvent.change(screen.getByTestId(TestIds.inputQty), { target: { value: '5' } });
  await act(async () => NavigationService.goBack());
  expect(screen.queryByTestId(TestIds.inputQty)).toBeNull();
  expect([quantityOf(store.getState(), '101'), store.getState().cart.itemCache]).toEqual([quantity, {}]);
});

it('saves a quantity that is still being typed when the list reuses the row for another product', async () => {
  let reuseRow: (code: string) => void = () => {};
  openListing(function Listing() {
    const [code, setCode] = useState('101');
    reuseRow = setCode;
    return <GoodsCard data={{ ...tea, code }} />;
  });
  await tapPlus();
  fireEvent.click(screen.getByTestId(TestIds.btnAddToCartWithValue));
  fireEvent.change(screen.getByTestId(TestIds.inputQty), { target: { value: '5' } });
  act(() => reuseRow('102'));
  expect(['101', '102'].map((code) => quantityOf(store.getState(), code))).toEqual([5, 0]);
});

it('re-renders no other card, even at the first tap after the app has started', async () => {
  store.dispatch(BaseActions.setShowModal(true));
  const renderedCards = new Set<string>();
  openListing(() =>
    ['101', '102'].map((code) => (
      <Profiler key={code} id={code} onRender={(id) => void renderedCards.add(id)}>
        <GoodsCard data={{ ...tea, code }} stepperID={code} />
      </Profiler>
    )),
  );
  renderedCards.clear();
  fireEvent.click(screen.getAllByTestId(TestIds.btnPdpAddToCart)[0]!);
  await act(() => vi.advanceTimersByTimeAsync(300));
  expect([quantityOf(store.getState(), '101'), store.getState().base.showModal, [...renderedCards]]).toEqual([
    1,
    false,
    ['101'],
  ]);
});

it('asks for the delivery place first, and restores the quantity when the shopper goes back', async () => {
  store.dispatch(CartActions.setCurrentCart({ selectedDistrict: '', deliveryMode: undefined }));
  open();
  await tapPlus();
  const [name, params] = opened.mock.lastCall as [string, { resetQuantity: () => void }];
  expect(name).toBe('Delivery');
  expect(store.getState().cart.itemCache).toMatchObject({ itemCode: '101', quantity: 1, facebookEventPrice: 30 });
  expect(screen.getByTestId(TestIds.btnAddToCartWithValue)).toHaveTextContent('1');
  await act(() => vi.advanceTimersByTimeAsync(1));
  act(() => params.resetQuantity());
  expect(screen.getByTestId(TestIds.btnAddToCartWithValue)).toHaveTextContent('0');
});

it('does not ask for the delivery place while the cart is loading', async () => {
  store.dispatch(CartActions.setCurrentCart({ guid: 'g1', ...delivered }));
  store.dispatch(CartActions.resetAllState());
  open();
  await tapPlus();
  expect([quantityOf(store.getState(), '101'), opened.mock.calls]).toEqual([1, []]);
});

const offer = { promotionFirstTag: 'Two for one' };
const collected = { ...offer, zuduSupportedDeliveryMethod: ['ClickAndCollectExpress'] };
const issued = { ...offer, zuduSupportedDeliveryMethod: ['IssueToCashleafAccount'] };
const soldOut = { ...collected, stock: { stockLevelStatus: 'outOfStock' } };
it.each<[string, Product, object, string | undefined]>([
  ['its offer', offer, delivered, 'Two for one'],
  ['that it is click & collect only', collected, delivered, 'Click & collect only'],
  ['the offer of a voucher, which needs no delivery', issued, delivered, 'Two for one'],
  ['its offer to shoppers who collect', collected, { deliveryMode: { type: 'PICKUP_MIXED' } }, 'Two for one'],
  ['that it is sold out, before anything else', soldOut, delivered, 'Sold out'],
])('shows on the image %s', (_, more, cart, band) => {
  store.dispatch(CartActions.setCurrentCart({ selectedDistrict: '', ...cart }));
  open({ data: { ...tea, ...more } });
  const bands = ['Two for one', 'Click & collect only', 'Sold out'].filter((text) => screen.queryByText(text));
  expect(bands).toEqual([band]);
  expect(screen.queryAllByTestId(TestIds.btnPdpAddToCart)).toHaveLength(band === 'Sold out' ? 0 : 1);
});

it.each<[Product, string[]]>([
  [{}, ['$30.00', '$35.00']],
  [{ zuduMarkDownPrice: money(28) }, ['$28.00', '$30.00']],
  [{ zuduPrice: money(35) }, ['$35.00']],
])('shows the compared price for %o, unless it has an offer or the same price', (more, prices) => {
  open({ data: { ...tea, ...more }, comparedPrice: 35 });
  expect(screen.getAllByTestId(TestIds.txtMoneyPrice).map(({ textContent }) => textContent)).toEqual(prices);
});

it('lets the shopper choose a wishlist, if the screen has a sheet for that', () => {
  store.dispatch(BaseActions.setIsLogin(true));
  const sheet = { setShowModal: vi.fn(), setItemCode: vi.fn(), setCurrentItem: vi.fn() };
  open({ showHeart: true, ...sheet });
  fireEvent.click(screen.getByTestId(TestIds.btnPdpWishlist));
  expect(Object.values(sheet).map(({ mock }) => mock.calls)).toEqual([[[true]], [['101']], [[tea]]]);
  expect([opened.mock.calls, events()]).toEqual([[], ['add_to_wishlist']]);
});

it('offers an alert for when a sold-out product is back, after a login if necessary', async () => {
  const adding = vi.spyOn(WishlistApi, 'createProductInterest').mockResolvedValue({});
  vi.spyOn(UserApi, 'getPersonalizedData').mockRejectedValue({ message: '' });
  store.dispatch(BaseActions.setIsLogin(false));
  open({ data: { ...tea, stock: { stockLevelStatus: 'outOfStock' } } });
  fireEvent.click(screen.getByTestId(TestIds.btnWishlistStockAlarm));
  const [name, params] = opened.mock.lastCall as [string, { page: string; onSuccess: () => void }];
  expect([name, params.page, adding.mock.calls]).toEqual(['Login', 'notifyMe', []]);
  await act(async () => params.onSuccess());
  expect(adding.mock.calls).toEqual([['current', '101']]);
  expect(NavigationService.navigationRef.getCurrentRoute()?.name).toBe('ProductListing');
});

it('has no link on the page of its own product, but can still be added to the cart', async () => {
  open({ isCurrent: true });
  expect(screen.queryByRole('link')).toBeNull();
  await tapPlus();
  expect(quantityOf(store.getState(), '101')).toBe(1);
});

it('limits only the items that the shopper buys, not the donated ones', () => {
  const entries = [{ product: { code: '101' }, quantity: 4, donationQuantity: 3 }];
  store.dispatch(CartActions.setCurrentCart({ ...delivered, entries }));
  open({ data: { ...tea, maxOrderQuantity: 2 } });
  fireEvent.click(screen.getByTestId(TestIds.btnAddToCartWithValue));
  for (let tap = 0; tap < 2; tap++) fireEvent.click(screen.getByTestId(TestIds.btnPlus));
  expect(quantityOf(store.getState(), '101')).toBe(5);
});
