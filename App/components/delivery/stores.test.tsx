import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { type PopupOptions, setPopupOpener } from '@/components/popup/Popup';
import { NavigationService } from '@/navigation/NavigationService';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { SwitchBrandController } from './ConfirmPop';
import { formatStockUpdateTime, renderItem } from './DeliveryListHelpers';

const quay = {
  name: 'LM101',
  displayName: 'Quay Street',
  zuduStoreNumber: '101',
  storeContent: 'LARCHMART',
  address: { formattedAddress: '12 Quay Street', phone: '25000000 36000000' },
  addressData: { districtText: 'Eastern' },
  formattedDistance: '1.2 Km',
  distanceKm: 0.04,
  isHKExpressStore: false,
  zuduPayCollect: true,
};
const show = (params: Omit<Parameters<typeof renderItem>[0], 'data'>) =>
  render(<Provider store={store}>{renderItem({ data: quay, ...params })}</Provider>);

let question: PopupOptions | undefined;
const send = store.dispatch;
const dispatch = vi.spyOn(store, 'dispatch');
beforeEach(() => {
  question = undefined;
  setPopupOpener((_, options) => {
    question = options;
    return { show() {}, hidden() {} };
  });
  dispatch.mockClear().mockImplementation((action) => action);
});
const chosen = () =>
  dispatch.mock.calls.flatMap(([action]) => (action.type === 'SET_PICK_UP_STORE' ? [action] : [])) as unknown as {
    storeData: object;
    onSuccess: () => void;
  }[];
const tap = () => fireEvent.click(screen.getByTestId('btnStore'));

it('changes the store after a confirmation, and calls onComplete once the cart has changed', () => {
  const onComplete = vi.fn();
  show({ comeFrom: 'cart', isShowDistance: true, selectedCnCAddress: '101', onComplete });
  expect(screen.getByRole('radio', { checked: true, name: /Quay Street, 12 Quay Street, 40 m/ })).toBeTruthy();
  tap();
  expect(chosen()).toEqual([]);
  question?.onOk?.((done) => done?.());
  expect(chosen()).toMatchObject([{ storeData: { storeId: 'LM101', zuduPayCollect: true, comeFrom: 'cart' } }]);
  expect(onComplete).not.toHaveBeenCalled();
  // A double tap on the popup's button also hits the row below it.
  question = undefined;
  tap();
  expect(question).toBeUndefined();
  chosen()[0]?.onSuccess();
  expect(onComplete).toHaveBeenCalledExactlyOnceWith();
});

it('stops asking once the shopper has ticked the checkbox and confirmed the change', () => {
  show({});
  const tick = () => {
    tap();
    render(<>{(question as { footer: React.ReactNode }).footer}</>);
    fireEvent.click(screen.getByRole('checkbox'));
  };
  const close = [() => question?.onCancel?.(() => undefined), () => question?.onDismissed?.()];
  for (const closeWithoutConfirming of close) {
    tick();
    closeWithoutConfirming();
    cleanup();
    show({});
  }
  tick();
  question?.onOk?.(() => undefined);
  expect(chosen()).toHaveLength(1);
  chosen()[0]?.onSuccess();
  question = undefined;
  tap();
  expect([question, chosen().length]).toEqual([undefined, 2]);
  chosen()[1]?.onSuccess();
  // Resets the choice for the other tests, because it is kept until the app closes.
  cleanup();
  render(<SwitchBrandController />);
  fireEvent.click(screen.getByRole('checkbox'));
});

it('only lets the shopper select express stores in the list of a product', () => {
  const onClickItem = vi.fn();
  show({ cameFrom: 'PDP', storePickUpInfo: {}, onClickItem, isHD: false });
  expect(screen.getByTestId('txtStoreDistance').textContent).toBe('—');
  expect(screen.getByText('In stock')).toBeTruthy();
  tap();
  expect([question, onClickItem.mock.calls]).toEqual([undefined, [[quay]]]);
  cleanup();
  dispatch.mockImplementation(send);
  store.dispatch(BaseActions.getLatitudeAndLongitudeSuccess({ latitude: 22.28, longitude: 114.2 }));
  show({ cameFrom: 'PDP', storePickUpInfo: {} });
  expect(screen.getByTestId('txtStoreDistance').textContent).toBe('1.2 km');
});

it("shows the time of the stock update in the shop's time zone", () => {
  expect(formatStockUpdateTime('2024-01-02T03:04:00+0000', true)).toBe('2024/01/02 11:04');
  expect([formatStockUpdateTime('2024-01-02T03:04:00+0000'), formatStockUpdateTime('', true)]).toEqual(['', '']);
});

it('lets shoppers who went back during a slow change choose a store again', () => {
  const { navigationRef } = NavigationService;
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue({ routes: [] } as never);
  const route = vi.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: 'list', name: 'Explore' });
  show({});
  const choose = () => {
    tap();
    question?.onOk?.((done) => done?.());
    question = undefined;
  };
  choose();
  choose();
  expect(chosen()).toHaveLength(1);
  route.mockReturnValue({ key: 'the list again', name: 'Explore' });
  choose();
  expect(chosen()).toHaveLength(2);
});
