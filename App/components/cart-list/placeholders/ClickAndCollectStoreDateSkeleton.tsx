/*
 * Draws the home delivery placeholder with one more block, 140 high, which it passes as children
 * to appear below the bars.
 */
import type { ViewProps } from 'react-native';
import { Shimmer } from '@/components/loading/Shimmer';
import HomeDeliveryAddressSkeleton from './HomeDeliveryAddressSkeleton';

/** A placeholder for the pick-up store and dates. */
export default function ClickAndCollectStoreDateSkeleton(props: ViewProps) {
  return (
    <HomeDeliveryAddressSkeleton {...props}>
      <Shimmer width="100%" height={140} />
    </HomeDeliveryAddressSkeleton>
  );
}
