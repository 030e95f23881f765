import type { ViewProps } from 'react-native';
import { SkeletonBars } from './SkeletonCard';

/** A placeholder for the delivery address and its "Change" button. */
export default function DeliveryAddressSkeleton(props: ViewProps) {
  return <SkeletonBars {...props} widths={['75%', '15%']} />;
}
