import { NavigationContainer } from '@react-navigation/native';
import { act, render, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NavigationService } from '@/navigation/NavigationService';
import { StoreMode } from '@/utils/flagship/storeQuery';
import { App } from '../../../tests/app';
import { BareStack } from '../../../tests/BareStack';
import { openSandbox } from '../../../tests/sandbox';
import { useStore } from './useStore';

const Product = () => null;

it('reports a store and its banners once for each visit', async () => {
  const shop = openSandbox();
  const landings = vi.spyOn(FAEventLogger, 'sendFAViewFlagshipLandingEventlog');
  const banners = vi.spyOn(FAEventLogger, 'sendFAViewPromotionEventlog');
  const Store = () => {
    useStore({ storeCode: 'mistfold', storeMode: StoreMode.FlagshipStore }, true, 'PDP');
    return null;
  };
  render(
    <NavigationContainer ref={NavigationService.navigationRef}>
      <BareStack.Navigator>
        <BareStack.Screen name="Store" component={Store} />
        <BareStack.Screen name="Product" component={Product} />
      </BareStack.Navigator>
    </NavigationContainer>,
    { wrapper: App },
  );
  const reports = () => [landings, banners].map(({ mock }) => mock.calls.length);
  await waitFor(() => expect(reports()).toEqual([1, 1]));
  // The page and its banners come one after the other.
  shop.failure = 'delay=50&path=/cms/components';
  act(() => NavigationService.navigationRef.navigate('Product' as never));
  act(() => NavigationService.navigationRef.goBack());
  await waitFor(() => shop.rest());
  expect(reports()).toEqual([2, 2]);
});
