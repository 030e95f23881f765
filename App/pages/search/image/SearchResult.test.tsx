import { render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it } from 'vitest';
import { OverlayHost } from '@/components/popup/Overlays';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { store } from '@/store';
import GoodsActions from '@/store/product/slice';
import SearchActions from '@/store/search/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { TestProviders } from '../../../../tests/TestProviders';
import { redirectTarget } from '../redirectTarget';
import SearchResult from './SearchResult';

const shop = openSandbox();
beforeEach(() => void (shop.failure = ''));

type Found = RouteParams['SearchResult']['data'];
const open = (
  firstResultProducts: Found['firstResultProducts'],
  secondResultResultProducts: typeof firstResultProducts,
) =>
  render(
    <TestProviders store={store}>
      <OverlayHost>
        <Screens
          of={{ SearchResult, PromotionBrand: null }}
          params={{ imgBase64: 'AA', data: { firstResultProducts, secondResultResultProducts } }}
        />
      </OverlayHost>
    </TestProviders>,
  );
const FUJI = [{ productID: '301000' }];
const names = async () =>
  (await screen.findAllByRole('link', { hidden: true })).map((link) => link.getAttribute('aria-label'));

it('lists products with the name of the closest match, and follows a redirect', async () => {
  open(FUJI, [{ productID: '501000' }]);
  const name = () => store.getState().goods.itemCodeToDetailMap['301000']?.name ?? '-';
  await waitFor(() => expect(store.getState().search.goodList.length).toBeGreaterThan(0));
  expect((await names())[0]).toContain(name());
  store.dispatch(GoodsActions.getGoodsDetailSuccess({ code: 'BP_301000', name: 'Tea 1:1 B+C' }, '301000'));
  await waitFor(() => expect(shop.requests.at(-1)?.url).toContain(encodeURIComponent('Tea 1 1 B+C:mostRelevant')));
  store.dispatch(SearchActions.searchProductListSuccess([], {}, true, undefined, '/b/moor?q=1'));
  await waitFor(() => expect(NavigationService.navigationRef.getCurrentRoute()?.params).toEqual({ brandCode: 'moor' }));
});

it('loads the other matches in one request if none is close, and says when there are none', async () => {
  const { unmount } = open(null, [{ productID: '501000' }, { productID: '501100' }]);
  expect(await names()).toHaveLength(2);
  unmount();
  open(null, null);
  expect(await screen.findByText('Nothing found for this photo.')).toBeInTheDocument();
});

it.each([
  ['/en/c/0401?q=:x', { name: 'ProductListing', params: { categoryCode: '0401' } }],
  ['/p/BP_1#top', { name: 'ProductDetail', params: { itemCode: 'BP_1' } }],
])('reads the code in %s', (redirect, target) => expect(redirectTarget(redirect)).toEqual(target));

it.each([
  ['/pages/a', '/pages/a?appwebview=true&uiel=Mobile'],
  ['https://larchmart.example/a?b=1', 'https://larchmart.example/a?b=1&appwebview=true&uiel=Mobile'],
])('opens %s as a web page', (redirect, page) =>
  expect(redirectTarget(redirect).params).toMatchObject({
    url: { value: expect.stringContaining(page) },
  }),
);
