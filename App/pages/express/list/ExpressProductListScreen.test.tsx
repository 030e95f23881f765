import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import * as stickyBars from '@/components/express/stickyBars';
import { OverlayHost } from '@/components/popup/Overlays';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { TestIds } from '@/utils/testIds';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { TestProviders } from '../../../../tests/TestProviders';
import ExpressProductListScreen from './ExpressProductListScreen';

const shop = openSandbox();
beforeEach(() => {
  shop.failure = '';
  shop.requests.length = 0;
  store.dispatch(
    CartActions.setCurrentCart({ code: 'E1', cartUsage: 'EXPRESS', pickupStore: { zuduStoreNumber: '101' } }),
  );
});

const open = (params: RouteParams['ExpressProductListScreen']) =>
  render(
    <TestProviders store={store}>
      <OverlayHost>
        <Screens of={{ ExpressProductListScreen }} params={params} />
      </OverlayHost>
    </TestProviders>,
  );
const searches = () =>
  shop.requests
    .map(({ url }) => new URL(url))
    .filter(({ pathname }) => pathname.endsWith('/products/search'))
    .map(({ searchParams }) => searchParams.get('query'));
const products = () => screen.findAllByRole('link', { name: /\$/ });

it('shows some products of each subcategory, and opens one of them as a separate list', async () => {
  open({ categoryCode: '03010000' });
  await products();
  expect(searches()).toEqual(['::category:03010100', '::category:03010200', '::category:03010300']);
  shop.requests.length = 0;
  // Without layout heights, the bar counts as sticky, and is rendered twice.
  fireEvent.click(screen.getAllByRole('tab', { name: 'Yoghurt' })[0]!);
  await waitFor(() => expect(searches()).toEqual([':bestSeller:category:03010200']));
  expect(NavigationService.navigationRef.getCurrentRoute()?.params).toMatchObject({
    categoryCode: '03010200',
    level: 1,
  });
});

it('lists the products of a category without subcategories', async () => {
  open({ categoryCode: '03010100', level: 1 });
  await products();
  expect(searches()).toEqual([':bestSeller:category:03010100']);
});

it('switches between subcategories in place if the category is a single list', async () => {
  open({ categoryCode: '03010000', level: 2 });
  await products();
  fireEvent.click(screen.getAllByRole('tab', { name: 'Yoghurt' })[0]!);
  await waitFor(() => expect(searches()).toEqual([':bestSeller:category:03010000', ':bestSeller:category:03010200']));
  expect(screen.getAllByRole('tab', { name: 'Yoghurt' })[0]).toHaveAttribute('aria-selected', 'true');
});

it('closes the list of all subcategories when the shopper taps beside it', async () => {
  const bars = vi.spyOn(stickyBars, 'createStickyBars');
  open({ categoryCode: '03010000', level: 2 });
  await products();
  act(() => void bars.mock.results[0]?.value.onViewableItemsChanged({ viewableItems: [{ index: 5 }] }));
  fireEvent.click(screen.getAllByTestId(TestIds.deliveryExpressModeButtonPLPOpenCategoryDetail)[0]!);
  expect(screen.getAllByRole('radio', { name: 'Yoghurt' })).toHaveLength(1);
  const dimmedPart = screen.getByTestId(TestIds.deliveryExpressModeButtonPLPCloseCategoryDetail);
  expect(dimmedPart).toBeEmptyDOMElement();
  fireEvent.click(dimmedPart);
  expect(screen.queryByRole('radio', { name: 'Yoghurt' })).toBeNull();
});

it.each([1, 2])('shows the alcohol warning at level %i of the menu', async (level) => {
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ ALCOHOL: { ALCOHOL_WARNING: 'Not for minors' } }));
  open({ categoryCode: '08010000', level, configJson: '[{"id":"alcoholModule"}]' });
  expect(await screen.findByText('Not for minors')).toBeInTheDocument();
});

it('shows the title and description of an offer, even if only its code is known', async () => {
  open({ promotionData: { promoCode: 70010, tag: { zuduTagCode: '80010' } } });
  await products();
  expect(searches()).toEqual([':bestSeller:allPromotionCodes:70010']);
  expect(await screen.findByRole('heading', { name: 'Price drop' })).toBeInTheDocument();
  expect(await screen.findByText('A lower price for everybody, while stocks last.')).toBeInTheDocument();
});

it('calls an offer "Offer" if the shop has not named it', async () => {
  open({ promotionData: { promoCode: 70010, tag: { zuduTagCode: 'unnamed' } } });
  expect(await screen.findByRole('heading', { name: 'Offer' })).toBeInTheDocument();
});
