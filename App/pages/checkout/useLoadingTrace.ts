import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { AppTrace, AppTraceActionType } from '@/analytics/telemetry/AppTrace';
import type { RootState } from '@/store/reducers';

const { CART_STEP2_AO, CART_STEP2_AO_RELOAD, CART_STEP2_HDE, CART_STEP2_HDE_RELOAD } = AppTraceActionType;
const { CART_STEP2_NORMAL, CART_STEP2_NORMAL_RELOAD } = AppTraceActionType;
const traces = {
  additional: [CART_STEP2_AO, CART_STEP2_AO_RELOAD],
  express: [CART_STEP2_HDE, CART_STEP2_HDE_RELOAD],
  normal: [CART_STEP2_NORMAL, CART_STEP2_NORMAL_RELOAD],
} as const;

/** Measures how long the checkout takes to load, with separate traces for the first load and later ones. */
export function useLoadingTrace(kind: keyof typeof traces) {
  const isLoading = useSelector(
    ({ cart }: RootState) => cart.checkoutEssentialLoading && cart.loadCheckoutApi === true,
  );
  const isSettled = useSelector(({ cart }: RootState) => !cart.checkoutEssentialLoading && !cart.loadingApi);
  const state = useRef({ running: undefined as (typeof traces)[typeof kind][number] | undefined, loads: 0 });
  useEffect(() => {
    const { current } = state;
    if (isLoading && !current.running) {
      current.running = traces[kind][current.loads ? 1 : 0];
      AppTrace.startTrace(current.running);
    }
    if (!isSettled || !current.running) return;
    AppTrace.stopTrace(current.running);
    current.running = undefined;
    current.loads += 1;
  }, [isLoading, isSettled, kind]);
}
