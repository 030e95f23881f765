import { NavigationContainer } from '@react-navigation/native';
import type { Middleware } from '@reduxjs/toolkit';
import { act, render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { vi } from 'vitest';
import { Module } from '@/custom-module/Module';
import { NavigationService } from '@/navigation/NavigationService';
import type { CustomModuleConfig } from '@/services/home/records';
import type { Product } from '@/services/product/records';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { BareStack } from './BareStack';

/** All dispatched actions, in order. The workers do not run: the test decides what is answered, and when. */
export const dispatchedActions: { type: string }[] = [];
const recordActions: Middleware = () => (next) => (action) => {
  dispatchedActions.push(action as { type: string });
  return next(action);
};
let store: ReturnType<typeof createAppStore>['store'];
export const dispatch = (action: Parameters<typeof store.dispatch>[0]) => act(() => void store.dispatch(action));

export function resetTestStore() {
  ({ store } = createAppStore(reducers, function* () {}, [recordActions]));
  setAppStore(store);
  dispatchedActions.length = 0;
}

export const product = (name: string, more: Product = {}): Product => ({
  code: `BP_${name}`,
  name,
  zuduPrice: { value: 9, formattedValue: 'HK$9.00' },
  ...more,
});
export const link = (value: string) => {
  const target = Object.freeze({ path: 'PLPC', id: value, params: Object.freeze({ contentType: 'PLPC', value }) });
  return { en: target, zt: target };
};

const host = {
  pageIndex: 0,
  isFocus: true,
  isHomeRouteFocused: true,
  isFromHomePage: true,
  isViewable: true,
  categoryCode: '04',
  titleEn: 'Kitchen',
};
const none = { top: 0, right: 0, bottom: 0, left: 0 };
const screen = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: none };
const Nothing = () => null;

/** Renders one module on a home page. */
export async function renderModule(item: CustomModuleConfig, props: object = {}, around = (page: ReactNode) => page) {
  const page = (more: object) => (
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={screen}>
        <NavigationContainer ref={NavigationService.navigationRef}>
          <BareStack.Navigator>
            <BareStack.Screen name="Tab">
              {() => around(<Module item={item} {...host} {...props} {...more} />)}
            </BareStack.Screen>
            <BareStack.Screen name="ProductDetail" component={Nothing} />
          </BareStack.Navigator>
        </NavigationContainer>
      </SafeAreaProvider>
    </Provider>
  );
  const { rerender, container } = render(page({}));
  await act(async () => vi.dynamicImportSettled());
  await flushPromises();
  return {
    container,
    redraw: async (more: object) => {
      rerender(page(more));
      await flushPromises();
    },
  };
}

export const flushPromises = () => act(async () => new Promise((resolve) => setTimeout(resolve)));
export const setDistrict = (selectedDistrict: string) =>
  dispatch(CartActions.setCurrentCart({ selectedDistrict, deliveryMode: { type: 'HOME' } }));
export const logIn = (memberNumber: string) =>
  dispatch(BaseActions.setProfileInfo({ uid: memberNumber, loyaltyInformation: { memberNumber } }));
export function logOut() {
  dispatch(BaseActions.setProfileInfo({}));
  dispatch(BaseActions.memberLeft());
}
