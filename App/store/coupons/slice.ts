import { defineActions } from '../defineActions';

export interface CouponState {
  list: readonly unknown[];
}
export const INITIAL_STATE: CouponState = { list: [] };

const { creators, types, reducerOf } = defineActions({
  getCouponListSuccess: ({ list }: { list: readonly unknown[] }) => ({ list }),
});
export default creators;
export const VipTypes = types;

export const reducer = reducerOf(INITIAL_STATE, { GET_COUPON_LIST_SUCCESS: (state, { list }) => ({ ...state, list }) });
