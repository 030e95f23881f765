import type { ViewProps } from 'react-native';
import { Bars } from './BlankCard';

/** Stands for where the cart goes, and for the way to change that. */
export default function DeliveryAddressSkeleton(props: ViewProps) {
  return <Bars {...props} widths={['75%', '15%']} />;
}
