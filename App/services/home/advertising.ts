import type { ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';
import type { Localized, ModuleItem } from './records';

// Records of the advertising platform, and the banners made from them. Any field may be missing.

export interface MaterialBid {
  adm?: {
    pic_urls?: readonly string[];
    video_urls?: readonly string[];
    item_codes?: readonly string[];
    landing_page?: string;
    landing_type?: string;
    title?: string;
    creative_name?: string;
    /** The slot: a page type, a page of that type (such as a category), and a position on it, starting at 1. */
    page_category?: string;
    page_type_code?: string;
    page_index?: number | string;
  };
  /** Tracking URLs for impressions (`pm`) and clicks (`cm`). */
  pm?: readonly string[];
  cm?: readonly string[];
  data?: { id?: string };
}
export interface MaterialAdData {
  id?: string;
  seatbid?: readonly { bid?: readonly MaterialBid[] }[];
}
/** The response body. */
export interface MaterialAdResponse {
  data?: MaterialAdData;
}

/** The fields that every advertisement needs for tracking its impressions and clicks. */
interface Counted {
  onClickEvent?: string;
  onShowEvent?: string;
  accessToken?: string;
  creative_name?: string;
  page_category?: string;
  page_index?: number | string;
}

/** An advertisement, converted to the shop's own banner format. */
export interface MaterialBannerItem extends Omit<ModuleItem, 'uri' | 'targetConfigV2'>, Counted {
  uri: Localized;
  targetConfigV2: Required<Pick<Localized<ModuleLinkParams>, 'en' | 'zt'>>;
}

/** A full-screen advertisement, shown when the app opens. */
export interface MaterialFullScreenAd extends Counted {
  adPlanId?: string;
  id?: string;
  image?: string | null;
  fromAdVideo?: string | null;
  ladingTarget?: string;
}
