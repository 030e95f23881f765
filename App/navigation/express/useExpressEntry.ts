import { getFocusedRouteNameFromRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { useExpressCartAgain } from '@/components/express/useExpressCart';
import { useAnswer } from '@/components/kit/useAnswer';
import AppStore from '@/store/AppStore';
import { ask } from '@/store/ask';
import { isExpressNow } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import CategoryActions from '@/store/category/slice';
import { NavigationService } from '../NavigationService';
import type { ExpressTabsProps } from './expressTabScreens';

const current = () => AppStore.getState().cart.currentCart;

/** Makes the express cart the current one, and says whether it is known where it goes. */
async function openCart(): Promise<boolean> {
  const { code } = current();
  try {
    await ask((resolve, reject) => CartActions.getExpressCart({ usage: 'TO_EXPRESS' }, () => resolve(), reject));
  } catch (error) {
    // While the app starts, the usual cart can come first, and an answer asked for before that is no longer taken.
    if (current().code === code) throw error;
    return openCart();
  }
  const { deliveryAddress, pickupStore } = current();
  return Boolean(deliveryAddress && pickupStore);
}

/**
 * Most who come here bring the express cart along. Who comes by an address or a reload gets it first, and chooses where it
 * goes if that is still open. Without it, what is put into the cart would land in the usual one.
 */
export function useExpressEntry(route: ExpressTabsProps['route']) {
  const [isOpen, setOpen] = useState(() => isExpressNow(AppStore.getState()));
  const enter = async () => {
    const isKnown = await openCart();
    if (isKnown) setOpen(true);
    return isKnown;
  };
  const { answer, state, refresh } = useAnswer({ key: isOpen ? undefined : 'express', ask: enter });
  useExpressCartAgain(isOpen, () => setOpen(false));
  useEffect(() => {
    if (answer === false) NavigationService.replace('SelectAddress', { comeFrom: 'Tab' });
  }, [answer]);
  const begin = useEffectEvent(() => {
    // The home page brings the categories along, but an address can lead past it.
    const tab = getFocusedRouteNameFromRoute(route) ?? 'ExpressHomeScreen';
    if (tab !== 'ExpressHomeScreen') AppStore.dispatch(CategoryActions.getExpressCategories());
  });
  useEffect(() => {
    if (isOpen) begin();
  }, [isOpen]);
  return { isOpen, hasFailed: state === 'failed', retry: refresh };
}
