import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Product } from '@/services/product/records';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';

interface Props {
  brandData?: Product;
  /** The product as loaded by its page. */
  defaultDetail?: Product;
  storeNumber?: string;
  style?: StyleProp<ViewStyle>;
}

/** Opens the page of the product's brand. */
export default function FooterCartBrand({ brandData, defaultDetail, storeNumber, style }: Props) {
  const isExpress = useIsExpress();
  const navigation = useAppNavigation();
  const { code: brandCode, name } = brandData?.masterBrand ?? defaultDetail?.masterBrand ?? {};
  const openBrand = () => {
    if (!brandCode) return;
    if (isExpress) navigation.singlePush('ExpressPromotionBrand', { brandCode });
    else navigation.singlePush('PromotionBrand', { brandCode, name, storeNumber });
  };
  return (
    <Touchable
      {...testID(TestIds.btnPdpCartBrand)}
      {...accessibleSettings(I18n.t('accessibility_brand_page_button'))}
      disabled={!defaultDetail?.masterBrand}
      onPress={openBrand}
      style={[styles.button, style]}
    >
      <Image source={Images.brand} color={palette.text} style={styles.icon} />
      <Text style={styles.label}>{I18n.t('goodsDetail.brand')}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 44, height: 50, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 22, height: 22 },
  label: { ...textStyles.finePrint, lineHeight: 13, color: palette.text },
});
