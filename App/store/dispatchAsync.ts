import type { Action } from '@reduxjs/toolkit';
import AppStore from './AppStore';

/**
 * Dispatches an action that takes callbacks, and returns a promise of its result.
 *
 *     const order = await dispatchAsync<Order>((resolve, reject) =>
 *       OrderActions.getOrderInfo({ orderCode }, resolve, reject),
 *     );
 */
export const dispatchAsync = <Answer = void>(
  action: (resolve: (answer: Answer) => void, reject: (error?: unknown) => void) => Action,
) => new Promise<Answer>((resolve, reject) => AppStore.dispatch(action(resolve, reject)));
