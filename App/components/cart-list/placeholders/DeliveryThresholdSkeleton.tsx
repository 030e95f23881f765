/*
 * Draws a card with a pair of bars above one full-width bar; the props go to the card.
 */
import type { ViewProps } from 'react-native';
import { Bar, SkeletonBars, SkeletonCard } from './SkeletonCard';

/** A placeholder for the delivery fees. */
export default function DeliveryThresholdSkeleton(props: ViewProps) {
  return (
    <SkeletonCard {...props}>
      <SkeletonBars widths={['75%', '15%']} />
      <Bar />
    </SkeletonCard>
  );
}
