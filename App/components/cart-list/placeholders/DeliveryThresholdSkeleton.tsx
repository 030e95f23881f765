import type { ViewProps } from 'react-native';
import { Bar, Bars, Card } from './Card';

/** Stands for what the delivery costs. */
export default function DeliveryThresholdSkeleton(props: ViewProps) {
  return (
    <Card {...props}>
      <Bars widths={['75%', '15%']} />
      <Bar />
    </Card>
  );
}
