import type { ViewProps } from 'react-native';
import { Bar, Bars, BlankCard } from './BlankCard';

/** A placeholder for the delivery fees. */
export default function DeliveryThresholdSkeleton(props: ViewProps) {
  return (
    <BlankCard {...props}>
      <Bars widths={['75%', '15%']} />
      <Bar />
    </BlankCard>
  );
}
