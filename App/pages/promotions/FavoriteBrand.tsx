import { useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import EmptyList from '@/components/kit/EmptyList';
import { followLink } from '@/components/kit/followLink';
import HomeLoading from '@/components/kit/HomeLoading';
import { Image } from '@/components/kit/image';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAnswer } from '@/components/kit/useAnswer';
import { SearchHeader } from '@/components/listing/SearchHeader';
import { useDestination } from '@/components/listing/useDestination';
import { palette, textStyles } from '@/components/theme';
import { TitledProductRow } from '@/custom-module/products/TitledProductRow';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { getProductsByBrand } from '@/services/product/getProductsByBrand';
import type { BrandRecord } from '@/services/product/searchRecords';
import { normalizeSearchResult } from '@/store/product/normalizeSearchResult';
import { loadFavouriteBrands } from '@/store/promotions/favouriteBrands';
import { TestIds } from '@/utils/testIds';

interface Row {
  brand: BrandRecord;
  nexoReferrerData?: { recommendation_id?: string };
}

/** The best sellers of a brand. If they fail to load, the other brands are not affected. */
function Brand({ brand: { code = '', name, smallLogo, brandUrl }, nexoReferrerData }: Row) {
  const { answer, state, refresh } = useAnswer({
    key: code,
    refreshKey: useDestination(),
    isPublic: true,
    request: async () => normalizeSearchResult((await getProductsByBrand([code]))[0] ?? {}).products,
  });
  return (
    <TitledProductRow
      title={name}
      logo={!!smallLogo?.url && <Image source={{ uri: smallLogo.url }} resizeMode="contain" style={styles.logo} />}
      openID={TestIds.btnFavoritebrandIndexPressable1}
      onOpen={brandUrl ? () => followLink(brandUrl) : undefined}
      products={answer}
      nothing={<Text style={styles.nothing}>{I18n.t('customModule.noProductsLabel')}</Text>}
      onRetry={state === 'failed' ? refresh : undefined}
      nexoReferrerData={nexoReferrerData}
    />
  );
}

/** The brands that the shopper buys most, or that are the most popular, with their best sellers. */
export default function FavoriteBrand() {
  const params: RouteParams['FavoriteBrand'] = useRoute<RouteProp<RouteParams, 'FavoriteBrand'>>().params;
  // After a reload there is only the URL.
  const { answer, state, refresh } = useAnswer({
    key: params?.brands ? undefined : 'mine',
    request: async () => (await loadFavouriteBrands()) ?? { brands: [], customer: '-1', nexoReferrerData: {} },
  });
  const { brands, nexoReferrerData } = params?.brands ? params : (answer ?? {});
  const isDefault = (params?.isDefaultList ?? answer?.customer) === '-1';
  return (
    <View style={styles.page}>
      <SearchHeader iconOnly extraComponent={<HeaderBackground type="productList" style={styles.awning} />} />
      {brands ? (
        <ScrollView contentContainerStyle={styles.content}>
          <View style={styles.words}>
            <Text role="heading" numberOfLines={1} style={styles.title}>
              {I18n.t(isDefault ? 'home$.yourFavoriteBrandDefaultTitle' : 'home$.yourFavoriteBrandTitle')}
            </Text>
            <Text style={styles.description}>
              {I18n.t(isDefault ? 'home$.yourFavoriteBrandDefaultDescri' : 'home$.yourFavoriteBrandDescri')}
            </Text>
          </View>
          {brands.map((brand, index) => (
            <Brand key={brand.code ?? index} brand={brand} nexoReferrerData={nexoReferrerData} />
          ))}
          {brands.length === 0 && <EmptyList showImage emptyWord={I18n.t('emptyList.noItem')} />}
        </ScrollView>
      ) : state === 'failed' ? (
        <NetErrorButton isPage onPress={refresh} />
      ) : (
        <HomeLoading />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  awning: { height: '100%' },
  content: { paddingBottom: 40 },
  words: { gap: 8, padding: 16 },
  title: { ...textStyles.heading, color: palette.brand },
  description: { ...textStyles.body, color: palette.quietText },
  logo: { width: 60, height: 36, borderRadius: 8 },
  nothing: { ...textStyles.body, padding: 16, textAlign: 'center' },
});
