import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { OverlayHost } from '@/components/popup/Overlays';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { CHAN } from '../../../tests/session';
import { goShopping } from '../../../tests/shopper';
import { TestProviders } from '../../../tests/TestProviders';
import AddressAdd from './AddressAdd';
import SmartAddress from './SmartAddress';

const shop = openSandbox();

/** Opens the form for a cart without an address. The fields are filled in. */
async function open(buConfig = {}, changes = {}) {
  const session = await goShopping(shop, { isMember: true });
  session.dispatch(BaseActions.getBuConfigFromCmsSuccess(buConfig));
  session.dispatch(CartActions.setCurrentCart({ ...session.cart().currentCart, deliveryAddress: undefined }));
  const addressData = {
    titleCode: 'ms',
    firstName: 'Siu Man',
    lastName: 'Chan',
    mobileNumber: '51234567',
    area: 'KLN',
    district: 'KWUNTONG',
    unitNumber: 'B',
    streetName: '1 Quarry Lane',
    ...changes,
  };
  render(
    <TestProviders store={session.store}>
      <OverlayHost>
        <Screens
          of={{ AddressAdd, SmartAddress, Cart: null }}
          params={{ comeFrom: 'Cart', emptyAddress: true, addressData }}
        />
      </OverlayHost>
    </TestProviders>,
  );
  await screen.findByText('Save address');
  await shop.rest();
  return session;
}
const save = () => fireEvent.click(screen.getByText('Save address'));

it('delivers a cart without an address to the new one only, not to the default one too', async () => {
  const { cart, changes } = await open();
  save();
  await waitFor(() => expect(cart().currentCart.deliveryAddress).toMatchObject({ streetName: '1 Quarry Lane' }));
  await shop.rest();
  expect((await changes()).map(([path]) => path)).toEqual(['PUT /deliverymode', 'PUT /addresses/delivery']);
});

it('does not add an address again that the cart has refused', async () => {
  const { cart, said } = await open();
  const streets = () => shop.members.find(CHAN.username)?.addresses.map(({ streetName }) => streetName);
  const before = streets() ?? [];
  shop.failure = 'code=E120001&path=/addresses/delivery';
  save();
  await waitFor(() => expect(said).toHaveLength(1));
  await shop.rest();
  shop.failure = '';
  save();
  await waitFor(() => expect(cart().currentCart.deliveryAddress).toMatchObject({ streetName: '1 Quarry Lane' }));
  expect(streets()).toEqual([...before, '1 Quarry Lane']);
});

it('does not combine a new street with the district of the previous one if the search fails to find its own', async () => {
  await open({ ADDRESS: { SMART_ADDRESS_ENABLED: true } });
  expect(await screen.findByRole('button', { name: 'District, Kwun Tong' })).toBeVisible();
  fireEvent.click(screen.getByRole('button', { name: /^Street/ }));
  fireEvent.change(await screen.findByRole('textbox', { name: 'Search' }), { target: { value: 'kestrel' } });
  const street = await screen.findByRole('button', { name: 'Kestrel Lane' });
  shop.failure = 'status=500&path=/address/place';
  fireEvent.click(street);
  expect(await screen.findByRole('button', { name: 'Street or building, Kestrel Lane' })).toBeVisible();
  expect(screen.getByRole('button', { name: 'District, Please choose' })).toBeVisible();
});

it('does not offer an unfinished street in place of a found one while it searches for more', async () => {
  await open({ ADDRESS: { SMART_ADDRESS_ENABLED: true } });
  fireEvent.click(await screen.findByRole('button', { name: /^Street/ }));
  const search = await screen.findByRole('textbox', { name: 'Search' });
  fireEvent.change(search, { target: { value: 'kes' } });
  const street = await screen.findByRole('button', { name: 'Kestrel Lane' });
  const answer = shop.hold('/address/suggestions');
  fireEvent.change(search, { target: { value: 'kestr' } });
  await waitFor(() => expect(street).not.toBeInTheDocument());
  expect(screen.queryByText(/^Use/)).toBeNull();
  answer();
  expect(await screen.findByText(/^Use/)).toBeVisible();
});

it.each([
  ['the street that the platform keeps in two lines', undefined, 'Block 2, 8 Quarry Lane'],
  ['both lines if the street has only the first', 'Block 2', 'Block 2, 8 Quarry Lane'],
  ['a street that was corrected since, not the old lines', '9 Kestrel Lane', '9 Kestrel Lane'],
])('shows %s', async (_, streetName, shown) => {
  await open({}, { streetName, addressSource: 'K7', addressLine1: 'Block 2', addressLine2: '8 Quarry Lane' });
  expect(screen.getByRole('textbox', { name: 'Street or building' })).toHaveValue(shown);
});
