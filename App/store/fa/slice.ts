import { defineActions } from '../defineActions';

/** Passes the list in which a product was found from screen to screen, until the shopper goes elsewhere. */
export const INITIAL_STATE = {
  /** The screen that the browsing began on. */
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
