/*
 * Tests the hook inside a real navigator and store, with only the request for the first-time
 * status mocked. The helper holds back the answer to that request, so a test can act between
 * request and answer. The tests then look at the current route and the stored order information.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import type { RouteParams } from '@/navigation/params';
import { CitiPointApi } from '@/services/bank-offers/CitiPointApi';
import { store } from '@/store';
import CitiPointActions from '@/store/bank-offers/pointsSlice';
import BaseActions from '@/store/base/slice';
import { BareStack } from '../../../../tests/BareStack';
import { useOpenBankPoints } from './useOpenBankPoints';

const order = { code: 'ZUVAR7', enableCitiPwp: true, amountToPay: { value: 95.7 } };
const fetchIsFirstTimeUser = vi.spyOn(CitiPointApi, 'citiIsFirstTimeUser');
const navigation = createNavigationContainerRef<Record<string, object | undefined>>();

const Nothing = () => null;

/**
 * Renders the page for a visit and returns a function that delivers the held-back answer. The
 * promise's callback runs at once, so `answer` is already the resolving function before anything
 * is rendered.
 */
function show(isFirstTimeUser: boolean, cameFrom?: string) {
  let answer = () => {};
  fetchIsFirstTimeUser.mockReturnValue(
    new Promise((resolve) => {
      answer = () => resolve({ data: { isFirstTimeUser }, errorCode: 200, success: true });
    }),
  );
  // Shows the hook's boolean as text, so that a test can find 'false' on the screen.
  const Thanks = ({ route: { params } }: { route: { params: RouteParams['CheckoutSuccess'] } }) =>
    String(useOpenBankPoints(order, params));
  const params = { checkoutOrderNumber: '7', cameFrom };
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigation}>
        <BareStack.Navigator>
          <BareStack.Screen name="CheckoutSuccess" component={Thanks as () => string} initialParams={params} />
          {['AdditionalProductList', 'CitiIntro', 'PointRedeem'].map((name) => (
            <BareStack.Screen key={name} name={name} component={Nothing} />
          ))}
        </BareStack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  // `act` lets the navigation and state updates that follow the answer finish before the test goes
  // on.
  return () => act(async () => answer());
}
beforeEach(() => {
  fetchIsFirstTimeUser.mockClear();
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ CITI_PAY: { IS_CITI_PWP_ENABLE: true } }));
  // The tests share the code 'ZUVAR7', and the hook ignores an order whose number is already
  // stored. Without this reset, a later test would send no request.
  store.dispatch(CitiPointActions.setCitiOrderInfo({}));
});

it.each([
  [true, 'CitiIntro'],
  [false, 'PointRedeem'],
])('opens the points page after a payment, or the intro for first-time users (%s)', async (isFirst, shown) => {
  const answer = show(isFirst, 'paymentgateway');
  await waitFor(() => expect(fetchIsFirstTimeUser).toHaveBeenCalled());
  await answer();
  expect(navigation.getCurrentRoute()).toMatchObject({ name: shown, params: { citiPwpSource: 'auto' } });
  expect(store.getState().citiPoint.orderInfo).toEqual({ orderNumber: 'ZUVAR7', totalPrice: 95.7 });
});

it('does nothing if the shopper has not just paid, or has navigated away', async () => {
  // Coming from anywhere but the payment gateway makes the hook return false, even with an
  // eligible order and the feature on.
  show(true, 'redeemSuccess');
  expect(screen.getByText('false')).toBeVisible();
  expect(fetchIsFirstTimeUser).not.toHaveBeenCalled();
  const answer = show(true, 'paymentgateway');
  await waitFor(() => expect(fetchIsFirstTimeUser).toHaveBeenCalled());
  // Leaves the page while the request is pending, so the answer meets a page without focus and
  // must not change the route.
  act(() => navigation.navigate('AdditionalProductList'));
  await answer();
  expect(navigation.getCurrentRoute()?.name).toBe('AdditionalProductList');
});
