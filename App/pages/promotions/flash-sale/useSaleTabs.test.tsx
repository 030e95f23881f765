/*
 * Checks the paging of the tab hook, its search for tabs in the sale and its reload of prices.
 * Each test puts a sale into the store before it renders the hook, because the hook reads the sale
 * from there without subscribing to it.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { ProductApi } from '@/services/product/ProductApi';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { store } from '@/store';
import PromotionActions from '@/store/promotions/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { useSaleTabs } from './useSaleTabs';

const shop = openSandbox();
const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
const ICE_CREAM = '::category:05020300';
const codesOf = async (query: string, pageSize: number) => {
  const { products = [] } = await ProductApi.searchProductList({ query, pageSize, filterOOS: true });
  return products.map(({ code = '' }) => code);
};

it('shows each listed product once, then one page of the categories, and then ends', async () => {
  // Two more than a page of 10, so the second page has room and the category's products follow it:
  // 12 + 10 = 22 in the end.
  const milk = await codesOf('::category:03010000', 12);
  const iceCream = await codesOf(ICE_CREAM, 10);
  store.dispatch(PromotionActions.getFlashSalePromotionSuccess({ products: milk }));
  const tabs = [{ productCodes: milk.join(' '), categoryCodes: '05020300' }];
  const { result } = renderHook(() => useSaleTabs(tabs, 0, 'EN'), { wrapper });
  await waitFor(() => expect(result.current.items).toHaveLength(10));
  // The limit of 9 ends the test with a failed expectation, not an endless loop, if `hasMore`
  // stays true.
  for (let page = 0; result.current.hasMore && page < 9; page += 1) {
    const before = result.current.items;
    // A fast fling reaches the end of the list twice.
    act(() => result.current.loadMore());
    act(() => result.current.loadMore());
    await waitFor(() => expect(result.current.items).not.toBe(before));
  }
  expect(result.current.hasMore).toBe(false);
  // Sorted, because the order is not checked here. A product that is loaded twice would still make
  // the lists differ.
  expect(result.current.items?.map(({ code }) => code).toSorted()).toEqual([...milk, ...iceCream].toSorted());
});

it('finds the tabs in the sale without a request for each of their products', async () => {
  const details: Record<string, object> = { 3: { remainingQuota: 1 } };
  const request = vi
    .spyOn(PromotionApi, 'getFlashSaleGoodsDetail')
    .mockImplementation((code) =>
      code === '2' ? Promise.reject(new Error('offline')) : Promise.resolve(details[code] ?? {}),
    );
  store.dispatch(PromotionActions.getFlashSalePromotionSuccess({ products: ['1', '2', '3', '4', '5'] }));
  const tabs = [{ productCodes: '5' }, { productCodes: '1 2 3 4' }];
  const { result } = renderHook(() => useSaleTabs(tabs, 0, 'EN'), { wrapper });
  await waitFor(() => expect(result.current.tabsInSale).toEqual([1]));
  // The groups double: '1' finds nothing, then '2' and '3' are requested together. The failure of
  // '2' counts as not in the sale, and '3' has details, so '4' is not requested. '5' is the other
  // tab's only request.
  expect(request.mock.calls.flat().toSorted()).toEqual(['1', '2', '3', '5']);
});

it('loads the prices once the sale begins, but leaves products that have theirs in place', async () => {
  const { zuduFlashSales: [{ products: inSale = [] } = {}] = [] } = await PromotionApi.getFlashSalePromotion();
  const milk = await codesOf('::category:03010000', 3);
  store.dispatch(PromotionActions.getFlashSalePromotionSuccess({ products: [...inSale, ...milk] }));
  const countRequests = async (productCodes: string) => {
    const tabs = [{ productCodes }];
    const { rerender } = renderHook((hasPrices: boolean) => useSaleTabs(tabs, 0, 'EN', hasPrices), {
      wrapper,
      initialProps: false,
    });
    await shop.finish();
    // Forgets the first load, so that only requests caused by the change of `hasPrices` are
    // counted.
    shop.requests = [];
    rerender(true);
    await shop.finish();
    // That change also repeats the check of the tabs, so the other requests are left out.
    return shop.requests.filter(({ url }) => url.includes('/products/search')).length;
  };
  // The two calls run one after the other. Together, they would clear and count each other's
  // requests.
  expect([await countRequests(milk.join(' ')), await countRequests(inSale.join(' '))]).toEqual([1, 0]);
});
