/*
 * Checks how far the stepper of a cart line can go, and that gifts have none. Each case puts one
 * line into the store, renders it inside a navigator and reads the wanted quantity back from the
 * store.
 */
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import type { CartEntry } from '@/services/cart/records';
import { quantityOf } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../tests/app';
import { BareStack } from '../../../tests/BareStack';
import { CartLine } from './CartLine';

function open(line: CartEntry) {
  // The store needs the same line as the component, because the stepper takes its quantity from
  // there.
  store.dispatch(CartActions.setCurrentCart({ code: '1', entries: [line] }));
  render(
    <App>
      <NavigationContainer>
        <BareStack.Navigator>
          <BareStack.Screen name="Cart">{() => <CartLine line={line} />}</BareStack.Screen>
        </BareStack.Navigator>
      </NavigationContainer>
    </App>,
  );
}

/**
 * The status follows from the number: 0 gives 'outOfStock', anything else 'inStock'.
 */
const left = (stockLevel: number) => ({ stockLevelStatus: stockLevel ? 'inStock' : 'outOfStock', stockLevel });
it.each([
  ['one more', 'One more', { stock: left(9), zuduMaxOrderQuantity: 9 }, 6],
  ['what is left, when that is less', 'One less', { stock: left(3), zuduMaxOrderQuantity: 9 }, 3],
  ['no more of what is sold out', 'One more', { stock: left(0), zuduMaxOrderQuantity: 9 }, 5],
  ['less of what is sold out', 'One less', { stock: left(0), zuduMaxOrderQuantity: 9 }, 4],
  ['all of what is no longer sold, until the shopper says otherwise', 'One more', { maxOrderQuantity: 0 }, 5],
])('takes %s', (name, button, product, wanted) => {
  // The cases share one store, so each has its own product code and can't see a quantity wanted by
  // another.
  const code = `line ${name}`;
  open({ entryNumber: 0, quantity: 5, product: { code, ...product } });
  fireEvent.click(screen.getByRole('button', { name: button }));
  // Every case starts at 5. With 3 left, one tap on "One less" gives 3 and not 4.
  expect(quantityOf(store.getState(), code)).toBe(wanted);
});

it('leaves gifts as they are', () => {
  open({ entryNumber: 1, quantity: 2, isGwp: true, product: { code: '8', contentSizeUnit: '1L' } });
  screen.getByText('1L × 2');
  expect(screen.queryByRole('group')).toBeNull();
});
