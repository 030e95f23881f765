import type { ViewProps } from 'react-native';
import { Shimmer } from '@/components/loading/Shimmer';
import HomeDeliveryAddressSkeleton from './HomeDeliveryAddressSkeleton';

/** A placeholder for the store that the cart is collected from, and for the days. */
export default function ClickAndCollectStoreDateSkeleton(props: ViewProps) {
  return (
    <HomeDeliveryAddressSkeleton {...props}>
      <Shimmer width="100%" height={140} />
    </HomeDeliveryAddressSkeleton>
  );
}
