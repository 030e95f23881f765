/*
 * Holds the order and its redeemable points, and defines the actions for both. The setters serve
 * twice: as action creators and as the source of the reducer's handlers. The request actions only
 * carry parameters and callbacks to the sagas that listen for them.
 */
import type { CitiPointApi, RedeemRequest, Redemption, RedemptionInfo } from '@/services/bank-offers/CitiPointApi';
import type { ApiResult } from '@/services/http/options';
import { defineActions, mergeHandlers } from '../defineActions';

export interface CitiPointState {
  /** The order that is partly paid with points. Without a number, nothing is requested or redeemed. */
  orderInfo: { orderNumber?: string; totalPrice?: number };
  /** The points that can be redeemed for it. While this is empty, none can. */
  pointInfo: RedemptionInfo;
}
export const INITIAL_STATE: CitiPointState = { orderInfo: { orderNumber: '', totalPrice: 0 }, pointInfo: {} };

/**
 * Each setter returns just the state fields it replaces, under their names in `CitiPointState`.
 */
const setters = {
  setCitiOrderInfo: (orderInfo: CitiPointState['orderInfo']) => ({ orderInfo }),
  // The default turns a missing answer into an empty object, which means that no points can be
  // redeemed.
  setRedeemInfo: (pointInfo: RedemptionInfo = {}) => ({ pointInfo }),
  clearPointInfo: () => ({ pointInfo: {} }),
} satisfies Record<string, (...args: never[]) => Partial<CitiPointState>>;

/**
 * Derived from the API's own parameters, so a changed request type shows up here as a type error.
 */
type Payload<Call extends 'citiGetOTP' | 'citiVerifyOTP'> = Parameters<(typeof CitiPointApi)[Call]>[0];

const { creators, types, reducerOf } = defineActions({
  ...setters,
  /** `onFailure` gets the error code. */
  redeemPoints: (
    param: RedeemRequest,
    onSuccess?: (redemption: Redemption) => void,
    onFailure?: (code: string) => void,
  ) => ({ param, onSuccess, onFailure }),
  // Takes no callbacks, because its result reaches the screens through `setRedeemInfo`.
  retrievePointInfo: (param: { orderCode: string; fields: 'FULL' }) => ({ param }),
  citiIsFirstTimeUser: (
    payload: { orderCode: string },
    onSuccess?: (answer: ApiResult<{ isFirstTimeUser?: boolean }>) => void,
    onFailure?: () => void,
  ) => ({ payload, onSuccess, onFailure }),
  citiGetOTP: (payload: Payload<'citiGetOTP'>, onSuccess?: (answer: object) => void, onFailure?: () => void) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  citiVerifyOTP: (payload: Payload<'citiVerifyOTP'>, onSuccess?: (answer: object) => void, onFailure?: () => void) => ({
    payload,
    onSuccess,
    onFailure,
  }),
});
export default creators;
export const CityPointTypes = types;

/**
 * Only the setters become handlers, so dispatching a request action leaves this state as it is.
 */
export const reducer = reducerOf(INITIAL_STATE, mergeHandlers(setters));
