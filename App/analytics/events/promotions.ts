/*
 * Reports views and selections of promotions and of advertisements. Promotions go to the analytics
 * client alone, while advertisements also trigger a request to their tracking URL. That URL has
 * two uses: it is the address of the request, and the plan ID in it becomes the promotion name in
 * analytics. The two functions for advertisements come from one factory and differ in the event
 * they log and in the pages they keep out of analytics.
 */
import { EnvConfig } from '@/config/EnvConfig';
import { materialRequest } from '@/services/home/materialRequest';
import { setSelectionLog as log } from '../client/FAClient';
import { NOT_SET } from '../facts/product';
import { sendScreenViewEvent } from './app';
import { SELECT_PROMOTION, SELECT_VANTRO_PROMOTION, VIEW_PROMOTION, VIEW_VANTRO_PROMOTION } from './FAEventNames';
import { lowercase } from './items';
import type { PromotionItem, VantroParams } from './records';

/** An advertisement's tracking URLs contain its plan ID in the parameter "l". */
export const getVantroAdPlanId = (trackingUrl = '') =>
  trackingUrl
    .split(/[?&]/)
    .find((part) => part.startsWith('l='))
    ?.slice(2);

/**
 * Category "Home" and index 2 give the slot "home_home_2", which also serves as list ID and name.
 * A URL that ends in "?a=1&l=77" gives the promotion name "77"; without such a parameter the name
 * is undefined.
 */
export function getVantroParams(trackingUrl?: string, pageCategory = '', pageIndex: number | string = 0): VantroParams {
  const page = pageCategory.toLowerCase();
  const creative_slot = `${page}_${page}_${pageIndex}`;
  return {
    isVantro: Boolean(trackingUrl),
    creative_slot,
    promotion_name: getVantroAdPlanId(trackingUrl),
    item_list_id: creative_slot,
    item_list_name: creative_slot,
  };
}

/**
 * Without a slot the event is still logged, but has no parameters.
 */
const sendViewVantroPromotionLog = (slot?: VantroParams) => log(VIEW_VANTRO_PROMOTION, slot && promotionOf(slot));
const sendSelectVantroPromotionLog = (slot?: VantroParams) => log(SELECT_VANTRO_PROMOTION, slot && promotionOf(slot));
/**
 * The slot also carries list fields and a flag, which must not end up in these events, so only two
 * fields are picked.
 */
const promotionOf = ({ creative_slot, promotion_name }: VantroParams) => ({ creative_slot, promotion_name });

/** The request contains a token, so it must use HTTPS. */
const isSafe = (url: unknown): url is string =>
  typeof url === 'string' && [`${EnvConfig.MATERIAL_AD_URL}/`, 'https://'].some((start) => url.startsWith(start));

/**
 * Reports a view or click of an advertisement to the advertising platform and, except on `silentPages`, to analytics.
 */
const counting =
  (logSlot: (slot: VantroParams) => void, ...silentPages: string[]) =>
  (url: unknown, token?: string, slot?: VantroParams) => {
    // A URL that does not pass ends the call here, so that neither analytics nor the request
    // counts it.
    if (!isSafe(url)) return;
    // Page names are matched as part of the slot text and are case-sensitive, which works because
    // slots are built in lower case. A slot without a creative slot is logged.
    if (slot && !silentPages.some((page) => slot.creative_slot?.includes(page))) logSlot(slot);
    // A failed request is ignored, and the caller does not wait for it.
    materialRequest.get(url, { headers: { Authorization: token } }).catch(() => undefined);
  };
export const callWhenMaterialFullScreenAdShow = counting(
  sendViewVantroPromotionLog,
  'productlistingpage',
  'hotkeywordpage',
);
/**
 * Clicks on the product listing page do reach analytics, although views there do not.
 */
export const callWhenMaterialFullScreenAdOnclick = counting(sendSelectVantroPromotionLog, 'hotkeywordpage');

interface Advertisement {
  onShowEvent?: string;
  page_category?: string;
  page_index?: number | string;
}
interface SelectedPromotion extends PromotionItem {
  promoId?: string;
  promoName?: string;
}

export const promotionEvents = {
  // Flattening lets callers pass one promotion or an array, and the event gets an array in both
  // cases.
  sendFAViewPromotionEventlog: (shown: PromotionItem | readonly PromotionItem[]) =>
    log(VIEW_PROMOTION, { items: [shown].flat() }),
  sendSelectPromotionEventLog(selected?: SelectedPromotion) {
    if (!selected) return;
    // These two take precedence over the general promotion fields. An empty text counts as
    // missing, and the name also stands in for a missing creative name.
    const { promoId, promoName } = selected;
    const promotion = {
      promotion_id: lowercase(promoId || selected.promotion_id),
      promotion_name: lowercase(promoName || selected.promotion_name),
      creative_name: lowercase(selected.creative_name || promoName, NOT_SET),
      creative_slot: lowercase(selected.creative_slot, NOT_SET),
    };
    log(SELECT_PROMOTION, { ...promotion, items: [promotion] });
    // The screen view follows the selection and gets the ID in its original case, or an empty text
    // if there is none.
    sendScreenViewEvent(promoId ?? '', true);
  },
  sendViewVantroPromotionLog,
  sendSelectVantroPromotionLog,
  // An advertisement without a tracking URL is not reported at all.
  sendVantroViewPromoLog({ onShowEvent, page_category, page_index }: Advertisement, authorization?: string) {
    if (onShowEvent)
      callWhenMaterialFullScreenAdShow(
        onShowEvent,
        authorization,
        getVantroParams(onShowEvent, page_category, page_index),
      );
  },
  sendSelectBrand: ({ data }: { data: { source: string; item_brand: string } }) => log('select_brand', data),
};
