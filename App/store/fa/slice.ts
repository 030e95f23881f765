import { defineActions } from '../defineActions';

/** The list in which a product was found, kept across screens for analytics. */
export const INITIAL_STATE = {
  /** The screen on which the shopper started browsing. */
  fromRoute: '',
  itemListName: '',
  itemListId: '',
};

const { creators, types, reducerOf } = defineActions({
  setFromRoute: (data: string) => ({ data }),
  setItemListName: (data: string) => ({ data }),
  setItemListId: (data: string) => ({ data }),
});
export default creators;
export const VipTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  SET_FROM_ROUTE: (state, { data }) => ({ ...state, fromRoute: data }),
  SET_ITEM_LIST_NAME: (state, { data }) => ({ ...state, itemListName: data }),
  SET_ITEM_LIST_ID: (state, { data }) => ({ ...state, itemListId: data }),
});
