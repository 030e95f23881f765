import { useRoute } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { ExpressPageContext } from '@/components/theme/useIsExpress';
import { FeatureFlags } from '@/config/FeatureFlags';
import { CategoryApi } from '@/services/category/CategoryApi';
import type { CategoryNode } from '@/services/category/records';
import { materialRequest } from '@/services/home/materialRequest';
import { BrandApi } from '@/services/promotions/BrandApi';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import CategoryActions from '@/store/category/slice';
import CustomModuleActions from '@/store/home/slice';
import { TestIds } from '@/utils/testIds';
import { Screens } from '../../../tests/Screens';
import CategoryMenuScreen from './CategoryMenuScreen';
import { splitAfterCommas } from './SubCategoryTabBar';

const brand = (brandCode: string) => ({ brandCode, name: `Brand ${brandCode}`, url: `/${brandCode}.svg` });
const milk = { categoryCode: '030101', name: 'Fresh Milk', iconUrl: '/milk.svg', configJson: '[]' };
const menu: readonly CategoryNode[] = [
  {
    categoryCode: '03',
    name: 'Dairy',
    subCategoryList: [
      { categoryCode: '0301', name: 'Milk', hotBrands: 'abcdefgh'.split('').map(brand), subCategoryList: [milk] },
      { categoryCode: '0302', name: 'Cheese' },
    ],
  },
  { categoryCode: '08', name: 'Wine', subCategoryList: [{ categoryCode: '0801', name: 'Red' }] },
];

const opened = vi.fn();
function Opened() {
  const { name, params } = useRoute();
  opened(name, params);
  return null;
}
function open(mode?: string) {
  render(
    <Provider store={store}>
      <SafeAreaProvider
        initialMetrics={{
          insets: { top: 0, right: 0, bottom: 0, left: 0 },
          frame: { x: 0, y: 0, width: 390, height: 844 },
        }}
      >
        <Screens
          of={{
            Category: () => (
              <ExpressPageContext value={mode === 'express'}>
                <CategoryMenuScreen />
              </ExpressPageContext>
            ),
            ProductListing: Opened,
            ExpressProductListScreen: Opened,
            PromotionBrand: Opened,
          }}
        />
      </SafeAreaProvider>
    </Provider>,
  );
}
const dispatch = (action: Parameters<typeof store.dispatch>[0]) => act(() => void store.dispatch(action));
const press = (role: string, name: string) => fireEvent.click(screen.getByRole(role, { name }));
const names = (testId: string) => screen.queryAllByTestId(testId).map(({ textContent }) => textContent);
const pass = (time: number) => act(() => void vi.advanceTimersByTime(time));

beforeEach(() => {
  vi.useFakeTimers();
  opened.mockClear();
  // Requests that never settle can't interfere with a test.
  const never = new Promise<never>(() => {});
  vi.spyOn(CategoryApi, 'getCategories').mockReturnValue(never);
  vi.spyOn(materialRequest, 'post').mockReturnValue(never);
  dispatch(CategoryActions.setCategories(menu));
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('opens only the last of several categories tapped in quick succession', () => {
  open();
  press('button', 'Milk');
  pass(499);
  press('button', 'Fresh Milk');
  pass(499);
  expect(opened).not.toHaveBeenCalled();
  pass(1);
  const params = { categoryCode: '030101', level: 2, configJson: '[]', isBypassGetCategories: true };
  expect(opened.mock.calls).toEqual([
    ['ProductListing', expect.objectContaining({ ...params, iconUrl: expect.stringMatching(/^http.*\/milk\.svg$/) })],
  ]);
  expect(store.getState().category.currentViewedCategory).toBe('030101');
});

it('shows one department at a time and keeps the state of the others', () => {
  open();
  press('tab', 'Cheese');
  press('tab', 'Wine');
  expect(screen.getByRole('tab', { name: 'Red' })).toHaveAttribute('aria-selected', 'true');
  expect(screen.queryByRole('tab', { name: 'Cheese' })).toBeNull();
  press('tab', 'Dairy');
  expect(screen.getByRole('tab', { name: 'Cheese' })).toHaveAttribute('aria-selected', 'true');
});

it('shows the first department if the menu no longer has the chosen one', () => {
  open();
  press('tab', 'Wine');
  dispatch(CategoryActions.setCategories(menu.slice(0, 1)));
  expect(screen.getByRole('tab', { name: 'Dairy' })).toHaveAttribute('aria-selected', 'true');
  expect(screen.getByRole('tab', { name: 'Cheese' })).toBeVisible();
});

it('reloads the menu when the language has changed', () => {
  dispatch(BaseActions.changeLanguageSuccess({ lang: 'EN' }));
  open();
  expect(CategoryApi.getCategories).not.toHaveBeenCalled();
  dispatch(BaseActions.changeLanguageSuccess({ lang: 'ZT' }));
  expect(CategoryApi.getCategories).toHaveBeenCalledOnce();
  dispatch(BaseActions.changeLanguageSuccess({ lang: 'EN' }));
});

it('shows only the departments that the configuration lists, if it lists any', () => {
  const list = vi.spyOn(FeatureFlags, 'getHybrisCategoryCodeList').mockReturnValue(' 08, ,99');
  open();
  expect(names(TestIds.btnMainCategory)).toEqual(['Wine']);
  list.mockReturnValue('99');
  dispatch(CategoryActions.setCategories([...menu]));
  expect(names(TestIds.btnMainCategory)).toEqual([]);
});

it.each([
  [undefined, 'status', CategoryActions.setStatus],
  ['express', 'expressStatus', CategoryActions.setExpressStatus],
] as const)('offers a retry after a failure (mode %s)', (mode, status, setStatus) => {
  dispatch(setStatus('error'));
  open(mode);
  press('button', 'Could not load. Try again');
  expect(store.getState().category[status]).toBe('loading');
  expect(screen.queryByRole('button', { name: 'Could not load. Try again' })).toBeNull();
});

it('breaks long names after their commas', () =>
  expect(['Rice, Noodles & Pasta', '橙、柑', 'Milk'].map(splitAfterCommas)).toEqual([
    ['Rice, ', 'Noodles & Pasta'],
    ['橙、', '柑'],
    ['Milk'],
  ]));

describe('advertisements', () => {
  const counted = vi.fn();
  const bid = (page_category: string, more: object) => ({
    adm: { page_category, page_type_code: '0301', page_index: 1, ...more },
    pm: [`https://ads.example/${page_category}/show?e=1&l=7`],
    cm: [`https://ads.example/${page_category}/click`],
  });
  const banner = bid('SubCategoryBanner', { pic_urls: ['https://ads.example/a.png'], title: 'Fresh today' });
  const place = (...bids: ReturnType<typeof bid>[]) => dispatch(CustomModuleActions.setSubCategoryMaterialData(bids));

  beforeEach(() => {
    counted.mockClear();
    vi.spyOn(materialRequest, 'get').mockImplementation((url) => {
      counted(url);
      return Promise.resolve(undefined as never);
    });
    store.dispatch(CustomModuleActions.resetAllState());
    store.dispatch(BaseActions.setMaterialToken('token'));
    store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ MP: { ENABLE_SUB_CATEGORY_HOT_BRAND: true } }));
  });

  it('count one view and one click, and send both to analytics', () => {
    const [seen, selected] = [
      vi.spyOn(FAEventLogger, 'sendFAViewPromotionEventlog'),
      vi.spyOn(FAEventLogger, 'sendSelectPromotionEventLog'),
    ];
    place(banner);
    open();
    place({ ...banner });
    press('button', 'Fresh today');
    expect(counted.mock.calls.flat()).toEqual([banner.pm[0], banner.cm[0]]);
    const slot = 'subcategorybanner_0301_subcategorybanner_1';
    const promotion = expect.objectContaining({ promotion_name: '__7', creative_slot: slot });
    expect([seen.mock.calls, selected.mock.calls]).toEqual([[[[promotion]]], [[promotion]]]);
  });

  it('do not shift what the shopper is looking at', () => {
    open();
    place(banner);
    expect(screen.queryByRole('button', { name: 'Fresh today' })).toBeNull();
    press('button', 'Milk');
    pass(500);
    expect(opened).toHaveBeenCalledOnce();
    expect(screen.getByRole('button', { name: 'Fresh today', hidden: true })).toBeInTheDocument();
  });

  it('put up to three sponsored brands before the others, eight in all', async () => {
    const codes = ['v', 'w', 'x', 'a', 'y'];
    vi.spyOn(BrandApi, 'getBrandList').mockResolvedValue({
      brands: [{ code: 'z', name: 'Stranger' }, ...codes.map((code) => ({ code, name: `Brand ${code}` }))],
    });
    open();
    place(bid('SubCategoryHotBrand', { item_codes: codes }));
    const logos = () =>
      screen
        .getAllByTestId(TestIds.viewHotBrand)
        .map((tile) => tile.querySelector('button')?.getAttribute('aria-label'));
    await vi.waitFor(() => expect(logos()).toEqual('vwxabcde'.split('').map((code) => `Brand ${code}`)));
    press('button', 'Brand v');
    expect(opened).toHaveBeenLastCalledWith('PromotionBrand', { brandCode: 'v', name: 'Brand v' });
    expect(counted.mock.calls.flat()).toEqual([
      'https://ads.example/SubCategoryHotBrand/show?e=1&l=7',
      'https://ads.example/SubCategoryHotBrand/click',
    ]);
  });
});
