import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import type { ApiError } from '@/services/http/options';
import { isUnknownOrder } from '@/services/orders/placed';
import type { Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import { refreshOrder } from '@/store/orders/refreshOrder';
import OrderActions from '@/store/orders/slice';
import type { RootState } from '@/store/reducers';
import { orderNumberOf } from '@/utils/orders/codes';
import { isAppResumeFromBackground, useAppStateListener } from '@/utils/resume/appState';

/**
 * The order that a screen shows. The Redux store holds one order for all screens, so this one is reloaded if another
 * has replaced it.
 */
export function useOrder(orderNo: string) {
  const number = orderNumberOf(orderNo);
  const isThis = useCallback(
    ({ displayCode, code }: Order) => (displayCode ?? orderNumberOf(code)) === number,
    [number],
  );
  const stored = useSelector(({ order }: RootState) => order.orderDetail);
  const [failure, setFailure] = useState<{ number: string; problem: 'failed' | 'unknown' }>();
  const problem = failure?.number === number ? failure.problem : undefined;
  const isLoading = useRef(false);
  const isFocused = useIsFocused();

  const load = useCallback(() => {
    const finishLoading = (problem?: 'failed' | 'unknown') => {
      isLoading.current = false;
      if (problem) setFailure({ number, problem });
    };
    const receiveOrder = (order: Order) => finishLoading(isThis(order) ? undefined : 'unknown');
    const handleError = (error: unknown) => finishLoading(isUnknownOrder(error as ApiError) ? 'unknown' : 'failed');
    isLoading.current = true;
    AppStore.dispatch(OrderActions.resetOrderDetail());
    AppStore.dispatch(OrderActions.getOrderDetail(number, true, 'orderDetail', receiveOrder, handleError));
  }, [number, isThis]);
  useEffect(() => {
    load();
    return () => {
      if (isThis(AppStore.getState().order.orderDetail)) AppStore.dispatch(OrderActions.resetOrderDetail());
    };
  }, [load, isThis]);
  // The answer for a previous screen can still arrive after this one's, and replace it.
  const reloadIfOutdated = useEffectEvent(() => {
    const isGone = !isLoading.current && !problem && !isThis(stored);
    if (isFocused && isGone && AppStore.getState().base.isLogin) load();
  });
  useEffect(() => reloadIfOutdated(), [isFocused, stored]);

  // The order may have been changed, delivered or cancelled while the app was in the background. Another page can cover
  // this one meanwhile, such as the chat in which the shopper asks for the change. If the order no longer exists, it is
  // loaded again only once the page is focused, because that opens the loading overlay.
  useAppStateListener((previous, next) => {
    if (isThis(stored) && isAppResumeFromBackground(previous, next))
      refreshOrder(() => AppStore.dispatch(OrderActions.resetOrderDetail()));
  });

  const retry = () => {
    setFailure(undefined);
    load();
  };
  return { order: isThis(stored) ? stored : undefined, problem, retry };
}
