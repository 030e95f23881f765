import { StackActions, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect } from 'react';
import type { RouteParams } from '@/navigation/params';

/** A brand's own page, which for now is the list of what it sells. */
export default function PromotionBrand() {
  const { brandCode, name, isExpressDelivery } = useRoute<RouteProp<RouteParams, 'PromotionBrand'>>().params;
  const navigation = useNavigation();
  useEffect(() => {
    const query = encodeURIComponent(`:bestSeller:productBrandCode:${brandCode}`);
    // The code keeps each brand's list apart from the others.
    const list = { categoryCode: brandCode, originalPathValue: `q=${query}`, promotionTitle: name, isExpressDelivery };
    navigation.dispatch(StackActions.replace('ProductListing', list));
  }, [navigation, brandCode, name, isExpressDelivery]);
  return null;
}
