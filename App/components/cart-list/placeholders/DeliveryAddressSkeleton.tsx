import type { ViewProps } from 'react-native';
import { Bars } from './BlankCard';

/** A placeholder for the delivery address and its "Change" button. */
export default function DeliveryAddressSkeleton(props: ViewProps) {
  return <Bars {...props} widths={['75%', '15%']} />;
}
