import { useRoute, type RouteProp } from '@react-navigation/native';
import { useMemo } from 'react';
import type { RouteParams } from '@/navigation/params';
import { Listing } from './ProductListing';

/** A brand's own page, which for now is the list of what it sells. */
export default function BrandListing() {
  const { brandCode, name = '' } = useRoute<RouteProp<RouteParams, 'PromotionBrand'>>().params;
  const params = useMemo(() => {
    const query = encodeURIComponent(`:bestSeller:productBrandCode:${brandCode}`);
    // The code keeps each brand's list apart from the others.
    return { categoryCode: brandCode, originalPathValue: `q=${query}`, promotionTitle: name };
  }, [brandCode, name]);
  return <Listing isBrand params={params} />;
}
