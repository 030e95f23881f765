import { allInBackground } from '../client/allInBackground';
import { convertShippingTier, getChangeDeliveryModeParam } from '../facts/delivery';
import {
  formatTimeEventLog,
  getItemName,
  returnDateMMDDOnlyForEventLog,
  returnDateOnlyForEventLog,
} from '../facts/product';
import { findItemCodes, isVantroItem, rememberVantroItems } from '../facts/vantroItems';
import { appEvents } from './app';
import { browseEvents } from './browse';
import { cartEvents } from './cart';
import { sendCartItemUpdateEventHandler } from './cartItem';
import { checkoutEvents } from './checkout';
import { getItemsForFAListEventLog } from './items';
import { getGeneralItemListData, getHomePagePlpNavigationParams } from './lists';
import { getFirstSourceByKey, orderEvents } from './orders';
import { getVantroAdPlanId, getVantroParams, promotionEvents } from './promotions';
import { isVantroKeyword, searchEvents } from './search';
import { selectItemAndAddToCartEvent } from './selectAndAdd';

/** Sends analytics events. The functions that send return nothing, because there is nothing to wait for. */
export const FAEventLogger = {
  ...allInBackground({
    ...appEvents,
    ...browseEvents,
    ...cartEvents,
    ...checkoutEvents,
    ...orderEvents,
    ...promotionEvents,
    ...searchEvents,
    selectItemAndAddToCartEvent,
    sendCartItemUpdateEventHandler,
  }),
  convertShippingTier,
  findItemCodes,
  formatTimeEventLog,
  getChangeDeliveryModeParam,
  getFirstSourceByKey,
  getGeneralItemListData,
  getHomePagePlpNavigationParams,
  getItemName,
  getItemsForFAListEventLog,
  getVantroAdPlanId,
  getVantroParams,
  isVantroItem,
  isVantroKeyword,
  rememberVantroItems,
  returnDateMMDDOnlyForEventLog,
  returnDateOnlyForEventLog,
};
