import { useEffect, useRef } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { SCREEN_VIEW } from '@/analytics/events/FAEventNames';
import type { ProductSearchResult } from '@/services/product/records';
import type { BrandWebRecord } from '@/services/promotions/records';

interface Seen {
  brandCode: string;
  previousPage?: string;
  response?: ProductSearchResult;
  record?: BrandWebRecord;
  /** Whether the request for `record` has finished. */
  isKnown: boolean;
}

/**
 * Logs a page view for each response that a brand's page shows, and its products once, under the brand's analytics
 * name.
 */
export function useBrandAnalytics({ brandCode, previousPage, response, record, isKnown }: Seen) {
  const [brandCrumb] = response?.breadcrumbs ?? [];
  const name = brandCrumb?.facetValueName;
  // Returning from a product must not log the page again.
  const reportedResponse = useRef<typeof response>(undefined);
  useEffect(() => {
    if (!name || reportedResponse.current === response) return;
    reportedResponse.current = response;
    const screen_name = `brand_plp_${name}|${brandCode}`;
    FAEventLogger.sendScreenViewEvent({ screen_class: 'brand', screen_name, content_group: 'brand' }, false);
    FAEventLogger.sendFAEventLog(SCREEN_VIEW, { screen_name });
  }, [brandCode, name, response]);

  const areProductsTold = useRef(false);
  useEffect(() => {
    if (areProductsTold.current || !isKnown || !name) return;
    areProductsTold.current = true;
    const brandName = record?.gtmName || record?.category?.gtmName || name;
    for (const list of [
      FAEventLogger.getGeneralItemListData('brandLandingPage', { brandCode, brandName }),
      FAEventLogger.getGeneralItemListData('brandPlp', { brandCode: brandCrumb.facetValueCode, brandName }),
    ])
      FAEventLogger.sendGeneralViewItemListEventLog({
        ...list,
        products: response?.products,
        previousRouteName: previousPage,
      });
  }, [brandCode, previousPage, name, brandCrumb, response, record, isKnown]);
}
