import { StyleSheet, View, type ViewProps } from 'react-native';
import { Shimmer } from '@/components/loading/Shimmer';
import { Bars, Card } from './Card';

/** Stands for how the cart comes and where to. */
export default function HomeDeliveryAddressSkeleton({ children, ...props }: ViewProps) {
  return (
    <Card {...props}>
      <View style={styles.pill}>
        <Shimmer width="100%" height={46} />
      </View>
      <Bars widths={['75%', '15%']} />
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({ pill: { overflow: 'hidden', borderRadius: 24 } });
