/*
 * Stacks two pages that each hold a `SubstitutionSheet` and follows one product through the shared
 * store, from opening a sheet to clearing the product on leaving the page.
 */
import { createNavigationContainerRef, NavigationContainer, StackActions } from '@react-navigation/native';
import { act, render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { SheetHost } from '@/components/sheet/SheetHost';
import GoodsActions from '@/store/product/slice';
import { App, store } from '../../../tests/app';
import { BareStack } from '../../../tests/BareStack';
import { SubstitutionSheet } from './SubstitutionSheet';

it('opens only on the focused page, and closes with it', async () => {
  const pages = createNavigationContainerRef();
  render(
    <App>
      <SheetHost>
        <NavigationContainer ref={pages}>
          <BareStack.Navigator>
            <BareStack.Screen name="PurchasedItem">{() => <SubstitutionSheet stop="70%" />}</BareStack.Screen>
            <BareStack.Screen name="Cart">{() => <SubstitutionSheet />}</BareStack.Screen>
          </BareStack.Navigator>
        </NavigationContainer>
      </SheetHost>
    </App>,
  );
  // The first page stays mounted below the pushed one, so both sheets read the product that is set
  // next. Exactly one match proves that only the focused one opens.
  act(() => pages.dispatch(StackActions.push('Cart')));
  act(() => void store.dispatch(GoodsActions.setSubstitutionProduct({ code: '101', name: 'Green Tea' })));
  expect(await screen.findAllByText('Green Tea')).toHaveLength(1);
  // Losing focus must clear the product, or the first page would open its own sheet for it.
  act(() => pages.goBack());
  await waitFor(() => expect(screen.queryByText('Green Tea')).toBeNull());
  expect(store.getState().goods.substitutionProduct).toBeNull();
});
