import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { whenScreenLoaded } from '@/services/http/whenScreenLoaded';
import AppStore from '@/store/AppStore';
import OrderActions from '@/store/orders/slice';
import type { RootState } from '@/store/reducers';

const isOffered = ({ base }: RootState) => base.buConfig?.ORDER?.ENABLE_ADDITIONAL_ORDER === true;

/** Looks for a placed order to which products can still be added. */
export function loadEligibleOrder() {
  if (isOffered(AppStore.getState())) AppStore.dispatch(OrderActions.getLatestOrderEligibleForAdditionalOrder());
}

/** Checks at each visit, because an order may have been placed or packed since the last one. */
export function useLoadEligibleOrder(isFocused: boolean) {
  const isPossible = useSelector(isOffered);
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  useEffect(() => {
    if (!isFocused || !isPossible || !isLogin) return undefined;
    let isHere = true;
    void whenScreenLoaded().then(() => isHere && loadEligibleOrder());
    return () => {
      isHere = false;
    };
  }, [isFocused, isPossible, isLogin]);
}
