/*
 * Tests the offer sections of the product page with the real store and navigation. `open` puts a
 * section on the first screen, and each screen it can lead to is replaced by one that records its
 * name and parameters in `opened`. The tests tap a control and then read that record, or look at
 * what the section shows for a given cart or flag. The store and the spies are shared between
 * tests, so each test sets up the cart or flag it depends on.
 */
import { useRoute } from '@react-navigation/native';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { RedemptionItemList } from '@/components/promotions/RedemptionItemList';
import { ExpressPageContext } from '@/components/theme/useIsExpress';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { RedemptionOffer } from '@/services/product/pageRecords';
import type { Product, ProductPromotion } from '@/services/product/records';
import type { AddToCartParams } from '@/store/cart/adding/addRequest';
import CartActions from '@/store/cart/slice';
import type GoodsActions from '@/store/product/slice';
import { TestIds } from '@/utils/testIds';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import { readListingParams } from '../../listing/listingParams';
import { BuyTogetherCard } from './BuyTogetherCard';
import DetailPromotion from './DetailPromotion';
import FreeGiftOffer from './FreeGiftOffer';
import RedemptionPromotion from './RedemptionPromotion';

/**
 * Shared by all tests in this file, and therefore cleared before each one.
 */
const opened = vi.fn();
/**
 * Draws nothing, so text found after a tap cannot come from the screen that was opened.
 */
function Opened() {
  const { name, params } = useRoute();
  opened(name, params);
  return null;
}
/**
 * `Page` is listed first, ahead of the screens that a tap may open.
 */
function open(section: ReactElement) {
  const Page = () => section;
  render(
    <App>
      <Screens
        of={{
          Page,
          PromotionListingPage: Opened,
          ProductListing: Opened,
          ExpressProductListScreen: Opened,
          ProductDetail: Opened,
        }}
      />
    </App>,
  );
}
/**
 * The codes count from 1, so 'Tea week' has the code '1' that the navigation test expects.
 */
const offers: ProductPromotion[] = ['Tea week', 'Two for one', 'Harvest'].map((longDescription, at) => ({
  code: `${at + 1}`,
  longDescription,
}));
/**
 * The spy alone keeps the real behaviour; a test picks the design with `mockReturnValue`.
 */
const isRevamped = vi.spyOn(FeatureFlags, 'isEnablePricePromotionRevampDisplay');
/**
 * Counts how many of the three offers are on screen, by their long descriptions.
 */
const shown = () => offers.filter(({ longDescription = '' }) => screen.queryByText(longDescription)).length;

// `void` drops the return value. `mockClear` returns the mock, which is a function, and Vitest
// would call a function returned from `beforeEach` as a clean-up step.
beforeEach(() => void opened.mockClear());

// The last two columns are the number of offers shown and the label of the link. `undefined` means
// that there is no link, because all 3 offers are already visible.
it.each([
  [false, {}, 1, 'See all (3)'],
  [true, {}, 2, 'See all (3)'],
  [true, { isAdditional: true }, 3, undefined],
])('shows the first promotions and a link to all (revamped: %s, %o)', (revamped, more, count, rest) => {
  isRevamped.mockReturnValue(revamped);
  open(<DetailPromotion data={offers} itemCode="BP_1" {...more} />);
  // The count and the label are compared together, so a failure shows both values at once.
  expect([shown(), screen.queryByText(/See all/)?.textContent]).toEqual([count, rest]);
  // Without a link there is nothing to tap, so that case ends here.
  if (!rest) return;
  fireEvent.click(screen.getByText(rest));
  expect(opened).toHaveBeenCalledWith(
    'PromotionListingPage',
    expect.objectContaining({ data: offers, itemCode: 'BP_1' }),
  );
});

// Each row lists only the parameters that tell the two routes apart; `objectContaining` ignores
// the rest.
it.each([
  [false, 'ProductListing', { categoryCode: '1', filterType: 'promoType', isRedemption: false }],
  [true, 'ExpressProductListScreen', { level: 2, cameFrom: 'promotionListingPage' }],
])('opens the products in a promotion (express: %s)', (isExpressDelivery, route, params) => {
  open(
    <ExpressPageContext value={isExpressDelivery}>
      <DetailPromotion data={offers} />
    </ExpressPageContext>,
  );
  fireEvent.click(screen.getByText('Tea week'));
  expect(opened).toHaveBeenCalledWith(route, expect.objectContaining(params));
});

it('shows the gift, and opens the list of its promotion only if there is one', () => {
  // This gift has no `promotionCode`, so its details button has no list to open.
  const gift = { zuduGiftProduct: { code: 'BP_7', name: 'Mug' }, promotionLongDescription: 'One for each order' };
  const details = () => fireEvent.click(screen.getByTestId(TestIds.btnFreeGiftDetail));
  // The second gift has a name but no product code, and is expected to be left out.
  open(<FreeGiftOffer productList={[gift, { ...gift, zuduGiftProduct: { name: 'Spoon' } }]} />);
  expect(screen.queryByText(/Spoon/)).toBeNull();
  details();
  expect(opened).not.toHaveBeenCalled();
  fireEvent.click(screen.getByRole('link', { name: /Mug/ }));
  expect(opened).toHaveBeenCalledWith('ProductDetail', { itemCode: 'BP_7' });
  // Removes the first render. Otherwise two details buttons would be on the page and `getByTestId`
  // would throw.
  cleanup();
  open(<FreeGiftOffer productList={[{ ...gift, promotionCode: '70' }]} />);
  details();
  // Checks the last call, because `opened` still holds the visit to the gift's own page.
  expect(opened).toHaveBeenLastCalledWith('ProductListing', expect.objectContaining({ categoryCode: '70' }));
});

it('adds one item of a product that is cheaper when bought together', () => {
  store.dispatch(CartActions.setCurrentCart({ code: 'C1', selectedDistrict: 'EAST', deliveryMode: { type: 'HOME' } }));
  const onAddToCart = vi.fn();
  const redemptionProduct: Product = { code: 'BP_9', name: 'Honey', images: [] };
  open(<BuyTogetherCard data={{ redemptionProduct, salesPrice: 12.5, price: 15 }} {...{ onAddToCart }} />);
  // `getByText` throws if a price is missing, so the two lookups are the real check and the length
  // is always 2.
  expect([screen.getByText('$12.50'), screen.getByText('$15.00')]).toHaveLength(2);
  const add = screen.getByRole('button', { name: 'Add Honey to cart' });
  fireEvent.click(add);
  expect(onAddToCart).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ itemCode: 'BP_9', quantity: 1, comeFrom: 'PDP' }),
  );
  // The button stays disabled after the tap until the receiver of the request calls `onFinish`,
  // which prevents a second tap from adding the item again.
  expect(add).toBeDisabled();
  const [request] = onAddToCart.mock.lastCall as [AddToCartParams];
  // `act` lets React apply the state change before the next line looks at the button.
  act(() => request.onFinish?.());
  expect(add).toBeEnabled();
});

// The same sold-out product is shown with two delivery modes, and only home delivery should offer
// the alarm.
it.each([
  ['HOME', true],
  ['PICKUP_IN_STORE', false],
])('offers a stock alarm for a sold-out add-on only with home delivery (%s)', (type, isOffered) => {
  store.dispatch(CartActions.setCurrentCart({ code: 'C1', deliveryMode: { type } }));
  const soldOut = { code: 'BP_9', name: 'Honey', stock: { stockLevelStatus: 'outOfStock' } };
  open(<RedemptionPromotion redemptionList={{ products: [soldOut] }} />);
  // Throws unless the label is there, which proves that the row was drawn before the next lines
  // look for missing buttons.
  screen.getByText('Sold out');
  expect(screen.queryByTestId(TestIds.btnWishlistStockAlarm) !== null).toBe(isOffered);
  expect(screen.queryByTestId(TestIds.btnPdpAddToCart)).toBeNull();
});

// The label alone decides the result here: the same product counts as one view on the product page
// and as none in the cart.
it.each([
  ['redemption_cart', 0],
  ['redemption_pdp', 1],
])('counts an add-on as viewed once it is shown (%s): %i', (uxcamEventLabel, views) => {
  const report = vi.spyOn(UxcamEvents, 'viewProductEvent');
  // A component of its own, because `useAppNavigation` is a hook and has to run inside the
  // rendered navigation.
  const Offer = () => (
    <RedemptionItemList
      navigation={useAppNavigation()}
      redemptionItem={{ code: 'BP_9' }}
      uxcamEventLabel={uxcamEventLabel}
    />
  );
  open(<Offer />);
  expect(report).toHaveBeenCalledTimes(views);
});

it("lists an offer's products, also if its code is sent as a number", () => {
  // Parsing JSON gives the code as a real number, as a server might send it, and the cast lets it
  // pass as an offer.
  const offer = JSON.parse('{ "code": 80010, "description": "Tea week" }') as RedemptionOffer;
  open(<RedemptionPromotion productList={[offer]} />);
  // Set after the section is rendered, because the replacement serves only one dispatch and that
  // has to be the one from the tap.
  vi.spyOn(store, 'dispatch').mockImplementationOnce((action) => {
    // Answers the action at once with one product, which is what lets the card navigate; an empty
    // list would keep it on the page.
    (action as ReturnType<typeof GoodsActions.getRedemptionListItem>).onSuccess?.({ products: [{ code: 'BP_9' }] });
    return action;
  });
  fireEvent.click(screen.getByText('Tea week'));
  // The first entry of the call is the route's name, which this test skips.
  const [, params] = opened.mock.lastCall ?? [];
  // The parameters go through the listing's own reader, so the test covers both sides: 80010 has
  // to arrive as '80010'.
  expect(readListingParams(params as object)).toMatchObject({ categoryCode: '80010', isRedemption: true });
});
