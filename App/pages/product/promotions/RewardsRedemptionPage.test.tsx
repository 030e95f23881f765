/*
 * Takes the rewards page through a failed load, a retry and a tap on the add button, and then
 * checks the request that would go to the cart's queue.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { GoodsApi } from '@/services/product/GoodsApi';
import * as queue from '@/store/cart/adding/addQueue';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import RewardsRedemptionPage from './RewardsRedemptionPage';

it('offers a retry, and adds one to the quantity of a reward in the cart', async () => {
  // The first request fails, which brings up the retry button. Later ones use the value set on the
  // next line.
  const load = vi.spyOn(GoodsApi, 'getRedemptionList').mockRejectedValueOnce(new Error('offline'));
  load.mockResolvedValue({ success: true, data: [{ itemCode: '7', name: 'Mug' }] });
  // The queue does nothing here, so the request is recorded without being processed.
  const queueAdd = vi.spyOn(queue, 'queueAdd').mockImplementation(() => {});
  const place = { deliveryMode: { type: 'HOME' }, selectedDistrict: 'EASTERN' };
  // The cart already holds 4 of item 7, so one tap has to ask for 4 + 1 = 5.
  store.dispatch(CartActions.setCurrentCart({ ...place, entries: [{ product: { code: '7' }, quantity: 4 }] }));
  render(
    <App>
      <Screens of={{ Rewards: RewardsRedemptionPage }} params={{ itemCode: '1' }} />
    </App>,
  );
  fireEvent.click(await screen.findByTestId('btnCategoryComponentsNeterrorbuttonTouchableOpacity1'));
  fireEvent.click(await screen.findByRole('button', { name: 'Add Mug to cart' }));
  expect(queueAdd.mock.calls[0]?.[0].request).toMatchObject({ itemCode: '7', quantity: 5 });
});
