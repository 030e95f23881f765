import { useRoute } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { setLoadingView } from '@/components/loading/Loading';
import { NavigationService } from '@/navigation/NavigationService';
import type { CmsPage } from '@/services/product/pageRecords';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import PromotionActions from '@/store/promotions/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { TestProviders } from '../../../../tests/TestProviders';
import FlashSale from './FlashSale';

const shop = openSandbox();
const HOUR = 3_600_000;
const AGAIN = 'btnCategoryComponentsNeterrorbuttonTouchableOpacity1';
const at = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();
const delivered = { selectedDistrict: 'EAST', deliveryMode: { code: 'HomeDelivery-zuvar', type: 'HOME' } };
const collected = { deliveryMode: { code: 'PickupExpressDelivery-zuvar', type: 'PICKUP_EXPRESS' } };

let isBlocked = false;
setLoadingView({ show: () => void (isBlocked = true), hidden: () => void (isBlocked = false), pin: () => {} });

const opened = vi.fn();
function Elsewhere() {
  const { name, params } = useRoute();
  opened(name, params);
  return null;
}
const open = () =>
  render(
    <TestProviders store={store}>
      <Screens of={{ FlashSale, Delivery: Elsewhere }} />
    </TestProviders>,
  );
const names = () => screen.queryAllByLabelText(/, \$/).map((card) => card.getAttribute('aria-label') ?? '');

beforeEach(() => {
  shop.failure = '';
  isBlocked = false;
  vi.restoreAllMocks();
  opened.mockClear();
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ QUEUE_IT: { FLASH_SALE: true } }));
  store.dispatch(CartActions.setCurrentCart(delivered));
  store.dispatch(PromotionActions.getFlashSalePromotionSuccess({}));
});

it('shows the products of a tab at sale prices, and unblocks the screen once the sale has loaded', async () => {
  open();
  expect(isBlocked).toBe(true);
  const treats = await screen.findByRole('tab', { name: 'Treats' });
  expect([isBlocked, screen.getAllByRole('timer').length]).toEqual([false, 1]);
  await waitFor(() => expect(names()).not.toHaveLength(0));
  const kitchen = names();
  expect(screen.getAllByTestId('viewFlashSalePrice')).toHaveLength(kitchen.length);
  fireEvent.click(treats);
  await waitFor(() => expect(names()).not.toHaveLength(0));
  expect(kitchen).not.toContain(names()[0]);
});

it.each(['/products/search', '/cms/pages'])('offers a retry if %s fails', async (path) => {
  shop.failure = `status=500&path=${path}`;
  open();
  const retryButton = await screen.findByTestId(AGAIN);
  shop.failure = '';
  fireEvent.click(retryButton);
  await waitFor(() => expect(names()).not.toHaveLength(0));
});

it.each([
  { when: 'it is over', sale: { startDate: at(-2), endDate: at(-1) }, says: /over/ },
  { when: 'it is switched off', config: { QUEUE_IT: { FLASH_SALE: false } }, says: /over/ },
  { when: 'the cart is for pick-up', cart: collected, says: /home delivery only/ },
])('shows a message when $when', async ({ sale, config, cart, says }) => {
  if (sale) vi.spyOn(PromotionApi, 'getFlashSalePromotion').mockResolvedValue({ zuduFlashSales: [sale] });
  if (config) store.dispatch(BaseActions.getBuConfigFromCmsSuccess(config));
  if (cart) store.dispatch(CartActions.setCurrentCart(cart));
  open();
  expect(await screen.findByRole('heading', { name: says })).toBeInTheDocument();
  expect(screen.queryAllByRole('tab')).toHaveLength(0);
  if (!cart) return;
  fireEvent.click(screen.getByRole('button', { name: 'Change delivery method' }));
  expect(opened).toHaveBeenCalledWith('Delivery', { comeFrom: 'FlashSale' });
});

it('shows no countdown if the end of the sale is unknown', async () => {
  vi.spyOn(PromotionApi, 'getFlashSalePromotion').mockResolvedValue({ zuduFlashSales: [] });
  open();
  expect(await screen.findAllByTestId('viewImgBackground')).not.toHaveLength(0);
  expect(screen.queryByRole('timer')).toBeNull();
});

it('ends at the same moment as its countdown', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const sale = { startDate: at(-1), endDate: at(1) };
  vi.spyOn(PromotionApi, 'getFlashSalePromotion').mockResolvedValue({ zuduFlashSales: [sale] });
  open();
  await screen.findByRole('timer');
  const isOver = () => screen.queryByRole('heading', { name: /over/ }) !== null;
  expect(isOver()).toBe(false);
  act(() => void vi.advanceTimersByTime(HOUR));
  expect(isOver()).toBe(true);
  vi.useRealTimers();
});

it('requests the new prices once the sale has begun', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const { zuduFlashSales: [sale] = [] } = await PromotionApi.getFlashSalePromotion();
  const nextSale = { ...sale, startDate: at(1), endDate: at(2) };
  vi.spyOn(PromotionApi, 'getFlashSalePromotion').mockResolvedValue({ zuduFlashSales: [nextSale] });
  open();
  await waitFor(() => expect(names()).not.toHaveLength(0));
  shop.requests = [];
  act(() => void vi.advanceTimersByTime(HOUR + 2000));
  await waitFor(() => expect(shop.requests.some(({ url }) => url.includes('/products/search'))).toBe(true));
  vi.useRealTimers();
});

it('stops blocking the screen if the server does not answer or the shopper leaves', async () => {
  vi.useFakeTimers();
  let fail = () => {};
  const never = new Promise<CmsPage>((_, reject) => (fail = reject));
  vi.spyOn(PromotionApi, 'getFlashSaleContent').mockReturnValue(never);
  open();
  await act(() => vi.advanceTimersByTimeAsync(2900));
  expect(isBlocked).toBe(true);
  await act(() => vi.advanceTimersByTimeAsync(200));
  expect([isBlocked, screen.queryByTestId(AGAIN)]).toEqual([false, null]);
  await act(async () => fail());
  expect(screen.getByTestId(AGAIN)).toBeVisible();
  act(() => NavigationService.push('Delivery'));
  act(() => NavigationService.goBack());
  expect(isBlocked).toBe(true);
  act(() => NavigationService.push('Delivery'));
  expect(isBlocked).toBe(false);
  vi.useRealTimers();
});
