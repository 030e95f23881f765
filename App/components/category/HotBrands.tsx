import { useNavigation, type ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { ScrollView, StyleSheet, View, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { callWhenMaterialFullScreenAdOnclick } from '@/analytics/events/promotions';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { Image } from '@/components/kit/image';
import { palette } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import type { HotBrand } from '@/services/category/records';
import AppStore from '@/store/AppStore';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  data: readonly HotBrand[];
  /** Without columns the brands are in one row that scrolls. */
  numColumns?: number;
  separateInterval?: number;
  buttonStyle?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  /** "Category" centres each logo's card in its column. */
  cameFrom?: string;
}

const codeOf = ({ brandCode, code }: HotBrand) => brandCode || code || '';

/** Logos of brands; each opens its brand's page. */
export default function HotBrands({
  data,
  numColumns = 0,
  separateInterval = 0,
  buttonStyle,
  imageStyle,
  cameFrom,
}: Props) {
  const isExpress = useIsExpress();
  const navigation = useNavigation<NativeStackNavigationProp<ParamListBase>>();

  function openBrand(brand: HotBrand) {
    const { cm, page_category, page_index, name = '' } = brand;
    const { materialToken } = AppStore.getState().base;
    if (materialToken && cm)
      callWhenMaterialFullScreenAdOnclick(
        cm,
        materialToken,
        FAEventLogger.getVantroParams(cm, page_category, page_index),
      );
    navigation.navigate(isExpress ? 'ExpressPromotionBrand' : 'PromotionBrand', {
      brandCode: codeOf(brand),
      name,
    });
    FAEventLogger.sendSelectBrand({ data: { source: 'vantro', item_brand: name } });
  }

  const tiles = data.map((brand) => (
    <View
      key={codeOf(brand)}
      {...testID(TestIds.viewHotBrand)}
      style={[
        numColumns > 0 && { width: `${100 / numColumns}%` },
        cameFrom === 'Category' ? [styles.cell, { paddingHorizontal: separateInterval / 2 }] : styles.inRow,
        buttonStyle,
      ]}
    >
      <CustomTouchableOpacity
        activeOpacity={0.6}
        accessibilityLabel={brand.name}
        onPress={() => openBrand(brand)}
        style={styles.card}
      >
        <Image
          source={{ uri: brand.url || brand.smallLogo?.url }}
          resizeMode="contain"
          style={[styles.logo, imageStyle]}
        />
      </CustomTouchableOpacity>
    </View>
  ));
  return numColumns > 0 ? (
    <View style={[styles.grid, { rowGap: separateInterval }]}>{tiles}</View>
  ) : (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={{ gap: separateInterval }}>
      {tiles}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { alignItems: 'center' },
  inRow: { marginLeft: 5, marginBottom: 5 },
  card: {
    width: 93,
    maxWidth: '100%',
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 8,
    backgroundColor: palette.card,
  },
  logo: { width: 76, maxWidth: '90%', height: 48 },
});
