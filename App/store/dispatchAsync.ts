import type { Action } from '@reduxjs/toolkit';
import AppStore from './AppStore';

/**
 * Dispatches an action that answers by callbacks, and waits for the answer.
 *
 *     const order = await ask<Order>((resolve, reject) => OrderActions.getOrderInfo({ orderCode }, resolve, reject));
 */
export const dispatchAsync = <Answer = void>(
  action: (resolve: (answer: Answer) => void, reject: (error?: unknown) => void) => Action,
) => new Promise<Answer>((resolve, reject) => AppStore.dispatch(action(resolve, reject)));
