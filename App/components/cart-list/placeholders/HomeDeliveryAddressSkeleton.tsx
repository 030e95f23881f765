import { StyleSheet, View, type ViewProps } from 'react-native';
import { Shimmer } from '@/components/loading/Shimmer';
import { Bars, BlankCard } from './BlankCard';

/** A placeholder for the delivery method and address. */
export default function HomeDeliveryAddressSkeleton({ children, ...props }: ViewProps) {
  return (
    <BlankCard {...props}>
      <View style={styles.pill}>
        <Shimmer width="100%" height={46} />
      </View>
      <Bars widths={['75%', '15%']} />
      {children}
    </BlankCard>
  );
}

const styles = StyleSheet.create({ pill: { overflow: 'hidden', borderRadius: 24 } });
