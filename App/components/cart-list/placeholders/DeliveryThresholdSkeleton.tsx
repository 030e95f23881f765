import type { ViewProps } from 'react-native';
import { Bar, Bars, BlankCard } from './BlankCard';

/** Stands for what the delivery costs. */
export default function DeliveryThresholdSkeleton(props: ViewProps) {
  return (
    <BlankCard {...props}>
      <Bars widths={['75%', '15%']} />
      <Bar />
    </BlankCard>
  );
}
