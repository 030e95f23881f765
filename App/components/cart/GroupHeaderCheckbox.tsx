import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { DeliveryGroup } from '@/utils/cart/deliveryGroups';

interface Props {
  group: Partial<DeliveryGroup>;
  style?: StyleProp<ViewStyle>;
}

/** Says who brings a part of a cart: the shop, a supplier, or the partner for donations. */
export const GroupHeaderCheckbox = ({ group: { name, supplierRemark, isFA }, style }: Props) => (
  <View style={[styles.group, style]}>
    {isFA || name !== 'larchmart' ? (
      <Text style={styles.supplier}>{isFA ? I18n.t('goodsDetail.donateToDaziZiror') : name}</Text>
    ) : (
      <Image source={Images.larchmartDarkLogo} style={styles.logo} />
    )}
    {!!supplierRemark && <Text style={styles.remark}>{supplierRemark}</Text>}
  </View>
);

const styles = StyleSheet.create({
  group: { marginBottom: 10 },
  logo: { width: 40, height: 40 },
  supplier: textStyles.subheading,
  remark: textStyles.caption,
});
