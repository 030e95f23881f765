import { act, render, screen } from '@testing-library/react';
import { Fragment } from 'react';
import { Text } from 'react-native';
import { expect, it } from 'vitest';
import { SheetHost, useSheetPortal } from '@/components/sheet/SheetHost';
import { ExpressPageContext, useIsExpress } from '@/components/theme/useIsExpress';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../tests/app';
import { isExpressPage } from './isExpressPage';

const Widget = () => <Text>{useIsExpress() ? 'yellow' : 'blue'}</Text>;
function Page() {
  useSheetPortal(Fragment, <Widget />);
  return <Widget />;
}
const shop = (cartUsage: 'STANDARD' | 'EXPRESS') =>
  act(() => void store.dispatch(CartActions.setCurrentCart({ code: cartUsage, cartUsage })));

it.each([
  ['Cart', undefined, 'blue', 'yellow'],
  ['Checkout', { isExpressDelivery: true }, 'yellow', 'yellow'],
  ['PromotionBrand', { isExpressDelivery: false }, 'blue', 'blue'],
  ['ExpressTabs', undefined, 'yellow', 'yellow'],
  ['Tab', undefined, 'blue', 'blue'],
  ['OrderDetail', { orderNo: '1' }, 'blue', 'blue'],
  ['OrderDetail', { orderNo: '1', isExpressDelivery: true }, 'yellow', 'yellow'],
])('renders %s %o and its sheets in the same colour, even when the shop changes', (name, params, usual, express) => {
  shop('STANDARD');
  render(
    <SheetHost>
      <ExpressPageContext value={isExpressPage({ name, params })}>
        <Page />
      </ExpressPageContext>
    </SheetHost>,
    { wrapper: App },
  );
  const colours = () => screen.getAllByText(/yellow|blue/).map(({ textContent }) => textContent);
  expect(colours()).toEqual([usual, usual]);
  shop('EXPRESS');
  expect(colours()).toEqual([express, express]);
  shop('STANDARD');
  expect(colours()).toEqual([usual, usual]);
});
