import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useWishlistSheet } from '@/components/listing/grid/useWishlistSheet';
import { SearchHeader } from '@/components/listing/SearchHeader';
import { ListedProduct } from '@/components/product/ListedProduct';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { Product } from '@/services/product/records';
import { ScanListId } from '@/utils/scan/lists';
import { TestIds } from '@/utils/testIds';
import { NothingScanned } from './NothingScanned';
import { ScanResultLoadingVIew } from './ScanResultLoadingVIew';
import { SimilarProductsSheet } from './SimilarProductsSheet';
import { SimilarProductsStrip } from './SimilarProductsStrip';
import { useReceipt, useSimilarProducts } from './useReceipt';

const IDS = { link: TestIds.btnScanScanresultTouchableOpacity1 };

/** The products on a receipt, to be bought again. */
export default function ScanResult() {
  const { receiptParams, searchType = ScanListId.receipt } =
    useRoute<RouteProp<RouteParams, 'ScanResult'>>().params ?? {};
  const navigation = useAppNavigation();
  const { answer, state, refresh } = useReceipt(receiptParams, searchType);
  const { similar, requestSimilar } = useSimilarProducts();
  const [inSheet, setInSheet] = useState<readonly Product[]>();
  const itemListData = { item_list_id: searchType, item_list_name: searchType };
  const { heartProps, sheet } = useWishlistSheet(true, { itemListData });

  const openSimilar = (products: readonly Product[]) => {
    setInSheet(products);
    // From now on, all analytics of this screen use the ID of the other list.
    navigation.setParams({ searchType: ScanListId.similar });
    FAEventLogger.sendScanSearchViewItemListEventLog({ products }, ScanListId.similar);
  };
  const renderBody = () => {
    if (!receiptParams) return <NothingScanned />;
    if (!answer) return state === 'failed' ? <NetErrorButton isPage onPress={refresh} /> : <ScanResultLoadingVIew />;
    const { lines, isUnreadable } = answer;
    if (!lines.length) return <NothingScanned isUnreadable={isUnreadable} />;
    return (
      <FlatList
        data={lines}
        // A receipt can contain the same product twice.
        keyExtractor={({ keyword }, index) => `${index} ${keyword}`}
        renderItem={({ item: { keyword, products }, index }) => {
          const similarProducts = similar[keyword] ?? [];
          return (
            <View style={styles.line}>
              <ListedProduct
                product={products[0]}
                place={index + 1}
                itemListData={itemListData}
                comeFrom="receipt"
                heartProps={heartProps}
                ids={IDS}
              />
              {similarProducts.length > 1 && (
                <SimilarProductsStrip products={similarProducts} onPress={() => openSimilar(similarProducts)} />
              )}
            </View>
          );
        }}
        ListHeaderComponent={<Text style={styles.count}>{I18n.t('scan.foundItems', { n: lines.length })}</Text>}
        initialNumToRender={6}
        onViewableItemsChanged={requestSimilar}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.lines}
      />
    );
  };
  return (
    <View style={styles.page}>
      <SearchHeader
        iconOnly
        disableSearch
        name={I18n.t('scan.result')}
        extraComponent={<HeaderBackground type="lmtBlue" style={styles.awning} />}
      />
      <View style={styles.body}>{renderBody()}</View>
      {inSheet && (
        <SimilarProductsSheet
          products={inSheet}
          itemListData={itemListData}
          heartProps={heartProps}
          close={() => setInSheet(undefined)}
        />
      )}
      {sheet}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  awning: { height: '100%' },
  body: { flex: 1, backgroundColor: palette.page },
  count: textStyles.caption,
  line: { borderRadius: 12, backgroundColor: palette.card },
  lines: { ...centeredColumn, gap: 10, padding: 10 },
});
