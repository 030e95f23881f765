import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import '@/components/popups';
import { SheetHost } from '@/components/sheet/SheetHost';
import { CouponApi } from '@/services/coupons/CouponApi';
import type { VoucherInfo } from '@/services/coupons/records';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { BareStack } from '../../../../tests/BareStack';
import { advanceTime, renderUnderOverlays } from '../../../../tests/overlays';
import ECouponEVoucherDetail from './ECouponEVoucherDetail';

const getQrCode = vi.spyOn(CouponApi, 'getEvoucherQrcode');
beforeEach(() => {
  getQrCode.mockReset();
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_REDEEM_E_VOUCHER_QR_CODE: true } }));
  store.dispatch(BaseActions.setIsLogin(true));
  store.dispatch(BaseActions.setProfileInfo({ uid: 'chan' }));
});

const voucher: VoucherInfo = { type: 'VOUCHER', status: 'READY', voucherCode: 'EV1', voucherSourceType: 'GIT' };
async function open(coupon = voucher) {
  const params = { coupon, isOpenQRCode: true };
  renderUnderOverlays(
    <SheetHost>
      <NavigationContainer initialState={{ index: 1, routes: [{ name: 'List' }, { name: 'Detail', params }] }}>
        <BareStack.Navigator>
          <BareStack.Screen name="List">{() => 'the list'}</BareStack.Screen>
          <BareStack.Screen name="Detail" component={ECouponEVoucherDetail} />
        </BareStack.Navigator>
      </NavigationContainer>
    </SheetHost>,
  );
  // The sheet's module is imported when it first opens.
  for (let step = 0; step < 4; step += 1) {
    await act(() => vi.dynamicImportSettled());
    await advanceTime(250);
  }
}
const code = () => screen.queryByRole('img', { name: 'Use it in a store' });
const renew = () => screen.getByRole('button', { name: 'New code' });

it('removes an expired code, and does not show it again while a new one loads or fails', async () => {
  getQrCode.mockResolvedValueOnce({ qrcode: 'first' });
  await open();
  const first = code()?.innerHTML;
  expect(screen.getByText('29 seconds')).toBeInTheDocument();
  await advanceTime(31_000);
  expect(code()).toBeNull();

  getQrCode.mockRejectedValueOnce(new Error('lost'));
  fireEvent.click(renew());
  expect(code()).toBeNull();
  await advanceTime(10);
  expect(screen.getByText(/could not be loaded/)).toBeInTheDocument();

  getQrCode.mockResolvedValueOnce({ qrcode: 'second' });
  fireEvent.click(renew());
  await advanceTime(10);
  await advanceTime(1000);
  expect(code()?.innerHTML).not.toBe(first);
  expect(screen.getByText('29 seconds')).toBeInTheDocument();
  expect(getQrCode.mock.calls).toEqual(Array.from({ length: 3 }, () => ['current', 'EV1', 'GIT']));
});

it('counts down from when the code was requested, even if the answer is slow', async () => {
  getQrCode.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, 12_000, { qrcode: 'late' })));
  await open();
  await advanceTime(11_100);
  expect(screen.getByText('18 seconds')).toBeInTheDocument();
});

it('says that a voucher has already been used, and goes back', async () => {
  getQrCode.mockResolvedValueOnce({ expired: true });
  await open();
  expect(code()).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Back to my e-vouchers' }));
  await advanceTime(1000);
  expect(screen.queryByText('E-voucher')).toBeNull();
  expect(screen.getByText('the list')).toBeInTheDocument();
});

it.each<[string, VoucherInfo]>([
  ['a refund', { voucherType: 'REFUND' }],
  ['an online-only voucher', { onlineExclusive: true }],
  ['a voucher from another system', { voucherSourceType: 'HYBRIS' }],
  ['a coupon', { type: 'COUPON' }],
])('requests no code for %s', async (_, other) => {
  await open({ ...voucher, ...other });
  expect([getQrCode.mock.calls.length, screen.queryByText('Use it in a store')]).toEqual([0, null]);
});

it('hides the voucher when another member logs in', async () => {
  getQrCode.mockResolvedValue({ qrcode: 'first' });
  await open();
  act(() => void store.dispatch(BaseActions.setProfileInfo({ uid: 'lee' })));
  await advanceTime(1000);
  expect(screen.queryByRole('heading', { name: 'Details', hidden: true })).toBeNull();
  expect(getQrCode).toHaveBeenCalledOnce();
});
