import { defineActions } from '../defineActions';

export const INITIAL_STATE = {};

const { creators, types, reducerOf } = defineActions({
  updateSubscribeMap: (list: readonly unknown[]) => ({ list }),
  clearCategoryImageMap: () => ({}),
  clearItemCodeToDetailMap: () => ({}),
  getGoodsDetailRedemptionListSuccess: (data: object) => ({ data }),
});
export default creators;
export const GoodsTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {});
