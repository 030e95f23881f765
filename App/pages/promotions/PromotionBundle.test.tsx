import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { addHeldItem } from '@/components/cart/heldItem';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { Screens } from '../../../tests/Screens';
import { groupAt } from './bundle';
import PromotionBundle from './PromotionBundle';

it('adds a whole bundle to the cart after asking for the destination, unless it is sold out', async () => {
  const tea = { itemCode: 'T1', quantity: 2, brandName: 'ACME', name: 'Tea', itemSizeUnit: '500G' };
  const bundles = [
    { bundleName: 'Breakfast', stockStatus: 1, currency: '$', promoPrice: 90, items: [null, tea] },
    { bundleName: 'Hot pot', stockStatus: 0 },
  ];
  const answer = { success: true, data: { bundleGroups: [{ name: 'Meals', color: 3, bundles }] } };
  vi.spyOn(PromotionApi, 'getBundleInfo').mockResolvedValue(answer);
  const add = vi.spyOn(CartActions, 'addBatchProduct');
  renderUnderOverlays(<Screens of={{ PromotionBundle }} />);
  await advanceTime(100);
  screen.getByText('$90.00');
  screen.getByText('ACME Tea 500G X 2');
  fireEvent.click(screen.getByText('Sold out'));
  expect(add).not.toHaveBeenCalled();
  AppStore.dispatch(CartActions.setCurrentCart({ entries: [] }));
  fireEvent.click(screen.getByText('Add the set to the cart'));
  expect(add).not.toHaveBeenCalled();
  addHeldItem();
  expect(add.mock.calls).toEqual([[{ data: [{ product: { code: 'T1' }, quantity: 2 }], isWhole: true }]]);
});

it('finds the group at a scroll position', () => {
  const places = [100, 400, 450, 700, 1199, 1300].map((y) => groupAt(y, [400, 300, 500]));
  expect(places).toEqual([0, -1, 1, -1, 2, -1]);
});
