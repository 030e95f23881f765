import type { ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';
import type { Localized, ModuleItem } from './records';

// What the advertising platform sends, and what the app makes of it. Any field may be missing.

export interface MaterialBid {
  adm?: {
    pic_urls?: readonly string[];
    video_urls?: readonly string[];
    item_codes?: readonly string[];
    landing_page?: string;
    landing_type?: string;
    title?: string;
    creative_name?: string;
    /** The slot: a kind of page, a page of that kind (a category, say) and a place on it, from 1. */
    page_category?: string;
    page_type_code?: string;
    page_index?: number | string;
  };
  /** Addresses that count views, and those that count clicks. */
  pm?: readonly string[];
  cm?: readonly string[];
  data?: { id?: string };
}
export interface MaterialAdData {
  id?: string;
  seatbid?: readonly { bid?: readonly MaterialBid[] }[];
}
/** The body of an answer. */
export interface MaterialAdResponse {
  data?: MaterialAdData;
}

/** The fields of every advertisement with which its views and clicks are counted. */
interface Counted {
  onClickEvent?: string;
  onShowEvent?: string;
  accessToken?: string;
  creative_name?: string;
  page_category?: string;
  page_index?: number | string;
}

/** An advertisement in the form of a banner of the shop's own. */
export interface MaterialBannerItem extends Omit<ModuleItem, 'uri' | 'targetConfigV2'>, Counted {
  uri: Localized;
  targetConfigV2: Required<Pick<Localized<ModuleLinkParams>, 'en' | 'zt'>>;
}

/** One that greets the shopper over the whole screen. */
export interface MaterialFullScreenAd extends Counted {
  adPlanId?: string;
  id?: string;
  image?: string | null;
  fromAdVideo?: string | null;
  ladingTarget?: string;
}
