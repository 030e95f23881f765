import { useEffect, useRef } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ProductSearchResult } from '@/services/product/records';
import type { BrandWebRecord } from '@/services/promotions/records';

interface Seen {
  brandCode: string;
  response?: ProductSearchResult;
  record?: BrandWebRecord;
  /** The record has come, or will not. */
  isKnown: boolean;
}

/** Tells the reports once of each visit to a brand, under the name that they know it by. */
export function useBrandReports({ brandCode, response, record, isKnown }: Seen) {
  const isTold = useRef(false);
  useEffect(() => {
    const name = response?.breadcrumbs?.[0]?.facetValueName;
    if (isTold.current || !isKnown || !name) return;
    isTold.current = true;
    const screen_name = `brand_plp_${name}|${brandCode}`;
    FAEventLogger.sendScreenViewEvent({ screen_class: 'brand', screen_name, content_group: 'brand' }, false);
    const brandName = record?.gtmName || record?.category?.gtmName || name;
    const list = FAEventLogger.getGeneralItemListData('brandLandingPage', { brandCode, brandName });
    FAEventLogger.sendGeneralViewItemListEventLog({ ...list, products: response?.products });
  }, [brandCode, response, record, isKnown]);
}
