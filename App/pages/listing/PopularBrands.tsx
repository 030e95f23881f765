import { StyleSheet, Text, View } from 'react-native';
import HotBrands from '@/components/category/HotBrands';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { HotBrand } from '@/services/category/records';

export const PopularBrands = ({ brands = [] }: { brands?: readonly HotBrand[] }) =>
  brands.length > 0 && (
    <View style={styles.box}>
      <Text role="heading" aria-level={2} style={styles.title}>
        {I18n.t('categories.popularBrands')}
      </Text>
      <HotBrands data={brands} separateInterval={6} />
    </View>
  );

const styles = StyleSheet.create({
  box: { gap: 8, paddingHorizontal: 5, paddingBottom: 6 },
  title: { ...textStyles.subheading, paddingHorizontal: 5 },
});
