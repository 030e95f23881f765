import { useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useMemo } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { RouteParams } from '@/navigation/params';
import { readListingParams } from '../listingParams';
import { Listing } from '../ProductListing';
import type { ListNamer } from '../useListingAnalytics';
import { BrandHeader } from './BrandHeader';
import { brandListingParams } from './brandListingParams';

/** The page of a brand, with its description, stores, topics and products. */
export default function PromotionBrand() {
  const routeParams = useRoute<RouteProp<RouteParams, 'PromotionBrand'>>().params;
  const { brandCode, name } = routeParams;
  const params = useMemo(() => {
    const { itemListData, previous_page } = readListingParams(routeParams);
    return { ...brandListingParams(brandCode, name), itemListData, previous_page };
  }, [routeParams, brandCode, name]);
  const nameList = useCallback<ListNamer>(
    ({ breadcrumbs, products } = {}) =>
      FAEventLogger.getGeneralItemListData('brandPlp', {
        brandCode,
        brandName: breadcrumbs?.[0]?.facetValueName || products?.[0]?.masterBrand?.name || name || '',
      }),
    [brandCode, name],
  );
  return (
    <Listing
      key={brandCode}
      isBrand
      params={params}
      nameList={nameList}
      head={({ response }) => (
        <BrandHeader brandCode={brandCode} response={response} previousPage={params.previous_page} />
      )}
    />
  );
}
