import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { checkNotInServiceAtHomePage, validateDeliveryAddress } from '@/components/express/serviceChecks';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { isExpressNow } from '@/store/cart/selectors';
import CategoryActions from '@/store/category/slice';
import { backToStandardMode, staysInExpress } from '@/store/express/backToStandardMode';
import { EventEmitter } from '@/utils/EventEmitter';
import { askService, openExpressCart, type Service } from './askService';

const { dispatch, getState } = AppStore;

/** Between two questions whether the store still takes orders, in ms. */
const PAUSE = 300_000;

/** Another address can have been chosen elsewhere. */
async function checkAddress() {
  await openExpressCart().catch(() => undefined);
  if (staysInExpress()) await validateDeliveryAddress();
}

/**
 * Whether and when express orders come, asked anew as long as the page is in front. Without an express cart there is no
 * service: what is added would go into the usual one. Once the shopper has left, answers change nothing.
 */
export function useService() {
  const [service, setService] = useState<Service>();
  const [hasFailed, setHasFailed] = useState(false);
  const [isQuotaFull, setIsQuotaFull] = useState(false);
  /** What the latest answers go by. */
  const page = useRef({ isOpen: true, isFocused: false, wasOpening: false }).current;

  const check = useCallback(async () => {
    if (!isExpressNow(getState())) return;
    const update = await askService();
    if (!page.isOpen || !isExpressNow(getState())) return;
    const { isOpening } = update();
    const hasTurned = isOpening !== page.wasOpening;
    page.wasOpening = isOpening;
    setService(update);
    dispatch(BaseActions.setExpressHomepageInitDone(true));
    await checkNotInServiceAtHomePage(getState().cart.currentCart.code ?? '', () => void backToStandardMode());
    if (hasTurned && page.isFocused) await checkAddress();
  }, [page]);

  const load = useCallback(async () => {
    setHasFailed(false);
    if (!isExpressNow(getState())) {
      setService(undefined);
      await openExpressCart().catch(() => setHasFailed(page.isOpen));
    }
    if (page.isOpen && isExpressNow(getState())) dispatch(CategoryActions.getExpressCategories());
    await check();
  }, [page, check]);

  const enter = useEffectEvent(() => void (service && isExpressNow(getState()) ? checkAddress() : load()));
  const fill = useCallback(() => setIsQuotaFull(true), []);
  useFocusEffect(
    useCallback(() => {
      page.isFocused = true;
      enter();
      const timer = setInterval(() => void check(), PAUSE);
      // Only one page hears of it, and until now that can have been the one before.
      EventEmitter.off('ExpressQuotaFull', fill);
      EventEmitter.on('ExpressQuotaFull', fill);
      return () => {
        page.isFocused = false;
        clearInterval(timer);
      };
    }, [page, check, fill]),
  );
  useEffect(() => {
    page.isOpen = true;
    return () => {
      page.isOpen = false;
      EventEmitter.off('ExpressQuotaFull', fill);
    };
  }, [page, fill]);

  return { service, hasFailed, isQuotaFull, load };
}
