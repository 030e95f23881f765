/*
 * Draws a card with a pill, a pair of bars and then any children.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { Shimmer } from '@/components/loading/Shimmer';
import { SkeletonBars, SkeletonCard } from './SkeletonCard';

/** A placeholder for the delivery method and address. */
export default function HomeDeliveryAddressSkeleton({ children, ...props }: ViewProps) {
  return (
    <SkeletonCard {...props}>
      <View style={styles.pill}>
        <Shimmer width="100%" height={46} />
      </View>
      <SkeletonBars widths={['75%', '15%']} />
      {children}
    </SkeletonCard>
  );
}

/**
 * The shimmer is 46 high, so a radius of 24 is more than half of it and gives fully round ends.
 */
const styles = StyleSheet.create({ pill: { overflow: 'hidden', borderRadius: 24 } });
