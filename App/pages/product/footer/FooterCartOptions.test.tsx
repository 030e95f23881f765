import { act, fireEvent, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { Popup, type PopupHandle } from '@/components/popup/Popup';
import type { GoodsDetail, ProductOption } from '@/services/product/records';
import { store } from '@/store';
import { wantedQuantities } from '@/store/cart/quantitiesSlice';
import CartActions from '@/store/cart/slice';
import { TestIds } from '@/utils/testIds';
import { advanceTime, renderUnderOverlays } from '../../../../tests/overlays';
import { Screens } from '../../../../tests/Screens';
import type { FooterHandle } from './FooterCart';
import { FooterCartOptions } from './FooterCartOptions';
import { variantsOf } from './options';

const colour = (code: string, stockStatus = 1): ProductOption => ({
  code,
  colorDescription: `Colour ${code}`,
  stockStatus,
});
const towel: GoodsDetail = {
  code: 'BP_1',
  variantType: 'ColorVariant',
  baseOptions: [{ options: [colour('11'), colour('12'), colour('13', 0)] }],
  maxOrderQuantity: 3,
};

function open() {
  const ref = createRef<FooterHandle>();
  const Page = () => <FooterCartOptions ref={ref} data={towel} options={variantsOf(towel)!} stockLevelQuantity={9} />;
  renderUnderOverlays(
    <Provider store={store}>
      <Screens of={{ ProductDetail: Page }} />
    </Provider>,
  );
  return ref;
}
const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })));
const addButton = () => screen.getByTestId(TestIds.btnProductdetailFootercartoptionsTouchableOpacity1);
const openSheet = async () => {
  fireEvent.click(addButton());
  await advanceTime(300);
};
const choose = (name: string) => fireEvent.click(screen.getByRole('radio', { name }));
const confirm = () => screen.getByRole('button', { name: 'Confirm' });
const wanted = () =>
  Object.entries(wantedQuantities(store.getState().cart)).map(([code, quantity]) => `${quantity} of ${code}`);

beforeEach(() => {
  const changes = store.getState().cart.pendingChanges.map(({ id }) => id);
  store.dispatch(CartActions.settleQuantities(changes));
  store.dispatch(CartActions.setCurrentOpts({}));
});

it('adds exactly what the sheet shows when it is reopened, and shows the quantity before the server has answered', async () => {
  open();
  await openSheet();
  expect(confirm()).toBeDisabled();
  expect(screen.getByRole('radio', { name: 'Colour 13' })).toHaveAttribute('aria-disabled', 'true');
  choose('Colour 12');
  await press('One more');
  await press('Close');
  await advanceTime(300);

  await openSheet();
  expect(confirm()).toBeDisabled();
  choose('Colour 11');
  await press('Confirm');
  expect(wanted()).toEqual(['1 of 11']);
  expect(addButton()).toHaveTextContent(/^1/);
});

it('starts with the last choice if this product has it', async () => {
  store.dispatch(CartActions.setCurrentOpts({ color: colour('12'), quantity: 2 }));
  open();
  await openSheet();
  await press('Confirm');
  expect(wanted()).toEqual(['2 of 12']);
  await advanceTime(300);
  store.dispatch(CartActions.setCurrentOpts({ color: colour('99'), quantity: 2 }));
  await openSheet();
  expect(confirm()).toBeDisabled();
});

it('asks for the colour when another part of the page adds several, and adds no more than the maximum per order', async () => {
  const alert = vi.spyOn(Popup, 'Alert').mockReturnValue({} as PopupHandle);
  const footer = open();
  act(() => footer.current?.add(5));
  await advanceTime(300);
  choose('Colour 11');
  await press('Confirm');
  expect(wanted()).toEqual([]);
  act(() => alert.mock.lastCall?.[0]?.onOk?.(() => {}));
  expect(wanted()).toEqual(['3 of 11']);
});

it('adds a quantity that is still being typed on a phone, where tapping a button does not blur the field', async () => {
  open();
  await openSheet();
  choose('Colour 11');
  fireEvent.click(screen.getByTestId(TestIds.btnAddToCartWithValue));
  fireEvent.change(screen.getByTestId(TestIds.inputQty), { target: { value: '3' } });
  await press('Confirm');
  await press('Confirm');
  expect(wanted()).toEqual(['3 of 11']);
});
