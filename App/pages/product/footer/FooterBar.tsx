import type { PropsWithChildren } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { GoodsDetail } from '@/services/product/records';
import FooterCartBrand from './FooterCartBrand';

export interface FooterProps {
  data: GoodsDetail;
  style?: StyleProp<ViewStyle>;
}

/** The foot of a page: its brand on the left, and beside it what there is to say or to do. */
export const FooterBar = ({ data, style, children }: PropsWithChildren<FooterProps>) => (
  <View style={[styles.bar, style]}>
    <View style={styles.brand}>
      <FooterCartBrand brandData={data} defaultDetail={data} />
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', height: 50 },
  brand: {
    flex: 1,
    alignItems: 'center',
    borderTopWidth: 1,
    borderLeftWidth: 1,
    borderColor: '#E6E7E8',
    borderTopLeftRadius: 35,
    backgroundColor: 'white',
  },
});
