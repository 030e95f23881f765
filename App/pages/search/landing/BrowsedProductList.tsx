import { ScrollView, StyleSheet, Text } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { RECENTLY_VIEWED } from '@/analytics/events/FAEventNames';
import { Image } from '@/components/kit/image';
import { useUnavailableProductImage } from '@/components/kit/image/useUnavailableProductImage';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { SearchCard } from '@/components/search/SearchCard';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { getFullProductName, getPDPCode } from '@/utils/product/names';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  productList: readonly Product[];
  viewAllBtnOnPress: () => void;
}

const MAX_PRODUCTS = 4;

/** The most recently viewed products. */
export function BrowsedProductList({ productList, viewAllBtnOnPress }: Props) {
  const navigation = useAppNavigation();
  const unavailable = useUnavailableProductImage();
  const openProduct = (product: Product) => {
    const { name = '', onClickEvent, accessToken } = product;
    FAEventLogger.sendSearchEventLog(name, RECENTLY_VIEWED, onClickEvent && accessToken);
    navigation.singlePush('ProductDetail', { itemCode: getPDPCode(product), baseProductData: product });
  };
  const visibleProducts = productList.slice(0, MAX_PRODUCTS);
  return (
    <SearchCard
      title={I18n.t('search.recentlyViewed')}
      accessory={
        <Touchable
          {...testID(TestIds.btnSearchComponentsBrowsedproductlistPressable2)}
          visibleSize={20}
          onPress={viewAllBtnOnPress}
        >
          <Text style={textStyles.link}>{I18n.t('viewAll')}</Text>
        </Touchable>
      }
    >
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.row, visibleProducts.length === MAX_PRODUCTS && styles.full]}
      >
        {visibleProducts.map((product) => {
          const uri = goodCardSize(product.images?.[0]?.url);
          return (
            <Touchable
              key={product.code}
              {...testID(TestIds.btnSearchComponentsBrowsedproductlistPressable1)}
              role="link"
              accessibilityLabel={getFullProductName(product)}
              onPress={() => openProduct(product)}
            >
              <Image source={uri ? { uri } : unavailable} resizeMode="contain" style={styles.picture} />
            </Touchable>
          );
        })}
      </ScrollView>
    </SearchCard>
  );
}

const styles = StyleSheet.create({
  row: { gap: 34 },
  full: { flexGrow: 1, gap: 8, justifyContent: 'space-between' },
  picture: { width: 68, height: 68 },
});
