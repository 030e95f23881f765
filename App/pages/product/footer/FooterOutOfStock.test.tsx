import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { setToastView } from '@/components/toast/Toast';
import { NavigationService } from '@/navigation/NavigationService';
import { recorder } from '@/platform/recorder';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AccountActions from '@/store/account/slice';
import BaseActions from '@/store/base/slice';
import GoodsActions from '@/store/product/slice';
import { TestIds } from '@/utils/testIds';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import { FooterOutOfStock } from './FooterOutOfStock';

const product = { code: 'BP_101', itemCode: 'BP_101', masterBrand: { code: 'leafmoor' } };
const messages: unknown[] = [];
setToastView({ show: (text) => messages.push(text), hide() {} });
const adding = vi.spyOn(WishlistApi, 'createProductInterest');
const removing = vi.spyOn(WishlistApi, 'removeItemFromProductInterest');

const route = () => NavigationService.navigationRef.getCurrentRoute();
function open({ isLogin = true, awaited = [] as string[] } = {}) {
  store.dispatch(BaseActions.setIsLogin(isLogin));
  store.dispatch(AccountActions.getPersonalizedDataSuccess({ productInterestsProductCodeList: awaited }));
  const Page = () => <FooterOutOfStock data={product} />;
  render(
    <App>
      <Screens of={{ ProductDetail: Page, Login: null }} />
    </App>,
  );
}
const press = (id: string = TestIds.btnNotifyMe2) => act(async () => void fireEvent.click(screen.getByTestId(id)));

beforeEach(() => {
  messages.length = 0;
  adding.mockReset().mockResolvedValue({});
  removing.mockReset();
  recorder.clear();
});

it('opens the login for a guest, with the page to return to', async () => {
  open({ isLogin: false });
  await press();
  expect(route()).toMatchObject({
    name: 'Login',
    params: { name: 'ProductDetail', page: 'pdpBrand', itemCode: 'BP_101' },
  });
  expect(adding).not.toHaveBeenCalled();
});

it('tells a member whether the stock alarm was set', async () => {
  open();
  await press();
  expect(adding.mock.calls).toEqual([['current', '101']]);
  adding.mockRejectedValueOnce({ message: '', data: { errors: [{ msgCode: 'E150110' }] } });
  await press();
  expect(messages).toEqual(['We will tell you when it is back.', expect.stringContaining('150110')]);
});

it('confirms a removal only if it has succeeded, and sends one request at a time', async () => {
  open({ awaited: ['101'] });
  let refuse: (reason: object) => void = () => {};
  removing.mockReturnValueOnce(new Promise((...[, reject]) => (refuse = reject)));
  await press();
  await press();
  expect(removing.mock.calls).toEqual([[{ userId: 'current', productCode: '101' }]]);
  await act(async () => refuse({ message: '', code: 503 }));
  expect(messages).toEqual([expect.stringContaining('503')]);
  removing.mockResolvedValueOnce({ success: true, errorCode: 200, data: {} });
  await press();
  expect(messages.at(-1)).toBe('You will no longer be notified.');
});

it('does not change a stock alarm that is already set', async () => {
  store.dispatch(GoodsActions.updateStockAlarmSuccess('BP_101', 1));
  open();
  await press(TestIds.btnNotifyMe1);
  expect([adding.mock.calls, removing.mock.calls]).toEqual([[], []]);
  expect(messages).toHaveLength(1);
});
