import { useEffect, useState } from 'react';
import { useExpressCart } from '@/components/express/useExpressCart';
import AppStore from '@/store/AppStore';
import { NavigationService } from '../NavigationService';

/**
 * Most shoppers who come here bring the express cart along. After a link or a reload it is fetched here, and the shopper
 * chooses where it goes if that is still open.
 */
export function useExpressEntry() {
  const { isOpen, hasFailed, retry } = useExpressCart();
  const [hasBroughtIt] = useState(isOpen);
  useEffect(() => {
    const { deliveryAddress, pickupStore } = AppStore.getState().cart.currentCart;
    if (isOpen && !hasBroughtIt && !(deliveryAddress && pickupStore))
      NavigationService.replace('SelectAddress', { comeFrom: 'Tab' });
  }, [isOpen, hasBroughtIt]);
  return { hasFailed, retry };
}
