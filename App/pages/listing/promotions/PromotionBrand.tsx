import { useRoute, type RouteProp } from '@react-navigation/native';
import { useMemo } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { RouteParams } from '@/navigation/params';
import { Listing } from '../ProductListing';
import { BrandHead } from './BrandHead';
import { ofBrand } from './ofBrand';

/** A brand's own page: who it is, its stores and topics, and all that it sells. */
export default function PromotionBrand() {
  const { brandCode, name = '' } = useRoute<RouteProp<RouteParams, 'PromotionBrand'>>().params;
  const params = useMemo(
    () => ({
      ...ofBrand(brandCode, name),
      itemListData: FAEventLogger.getGeneralItemListData('brandPlp', { brandCode, brandName: name }),
    }),
    [brandCode, name],
  );
  return (
    <Listing
      key={brandCode}
      isBrand
      params={params}
      head={({ response }) => <BrandHead brandCode={brandCode} response={response} />}
    />
  );
}
