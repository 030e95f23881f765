import type { CartEntry } from '@/services/cart/records';
import type { requests } from './linesSlice';
import type { CartState } from './slice';

type Action<Name extends keyof typeof requests> = ReturnType<(typeof requests)[Name]>;

/** Each change gets a later time than the one before it, even within a millisecond, so that no stepper misses it. */
const timesOf = ({ addedItemTimeMap }: CartState, codes: readonly string[], time: number) => ({
  ...addedItemTimeMap,
  ...Object.fromEntries(codes.map((code) => [code, Math.max(time, (addedItemTimeMap[code] ?? 0) + 1)])),
});

/** New quantities for the steppers of some products. Those without a quantity are not in the cart. */
export const withQuantities = (
  state: CartState,
  quantities: Readonly<Record<string, number | null | undefined>>,
  time: number,
) => ({
  itemCodeToQuantityMap: { ...state.itemCodeToQuantityMap, ...quantities },
  addedItemTimeMap: timesOf(state, Object.keys(quantities), time),
});

/** Whether any quantity is still being sent to the cart. */
export const isUpdating = ({ wantedQuantities }: Pick<CartState, 'wantedQuantities'>) =>
  Object.keys(wantedQuantities).length > 0;

/** The quantity shown on a product's steppers: the wanted one while it is being sent, otherwise the one in the cart. */
export const shownQuantity = (
  { wantedQuantities, itemCodeToQuantityMap }: Pick<CartState, 'wantedQuantities' | 'itemCodeToQuantityMap'>,
  code: string,
) => wantedQuantities[code]?.quantity ?? itemCodeToQuantityMap[code] ?? 0;

/** Makes steppers read the store again if their quantity has changed since `before`, even those that were just used. */
export function withStepperUpdates(
  before: CartState,
  after: CartState,
  time: number,
  doubtful: readonly string[] = [],
): CartState {
  const known = [before, after].flatMap((state) => [state.wantedQuantities, state.itemCodeToQuantityMap]);
  const codes = new Set(known.flatMap((quantities) => Object.keys(quantities)));
  const changed = [...codes].filter((code) => shownQuantity(before, code) !== shownQuantity(after, code));
  const news = [...changed, ...doubtful];
  return news.length ? { ...after, addedItemTimeMap: timesOf(before, news, time) } : after;
}

export function setWantedQuantities(
  state: CartState,
  { quantities, change, time }: Action<'setWantedQuantities'>,
): CartState {
  const wanted = Object.entries(quantities).map(([code, quantity]) => [code, { quantity, change }] as const);
  const wantedQuantities = { ...state.wantedQuantities, ...Object.fromEntries(wanted) };
  const updatingProduct = isUpdating({ wantedQuantities });
  return withStepperUpdates(state, { ...state, wantedQuantities, updatingProduct }, time);
}

export function settleQuantities(state: CartState, { changes, time }: Action<'settleQuantities'>): CartState {
  const left = Object.entries(state.wantedQuantities).filter(([, { change }]) => !changes.includes(change));
  const wantedQuantities = Object.fromEntries(left);
  const updatingProduct = isUpdating({ wantedQuantities });
  const addingToCard = updatingProduct && state.addingToCard;
  return withStepperUpdates(state, { ...state, wantedQuantities, updatingProduct, addingToCard }, time);
}

/** Quantities by product, without the gifts that come with the order, which the shopper cannot change. */
export const quantitiesIn = (entries: readonly CartEntry[]) =>
  Object.fromEntries(
    entries.flatMap(({ product, quantity, isGwp }) => (product?.code && !isGwp ? [[product.code, quantity]] : [])),
  );
