import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import type { ComponentProps } from 'react';
import { StyleSheet, Text } from 'react-native';
import { ListedProduct } from '@/components/product/ListedProduct';
import { AutoOpenSheet } from '@/components/sheet/AutoOpenSheet';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import { TestIds } from '@/utils/testIds';

const IDS = { link: TestIds.btnScanScanresultTouchableOpacity4 };

interface Props extends Pick<ComponentProps<typeof ListedProduct>, 'itemListData' | 'heartProps'> {
  products: readonly Product[];
  close: () => void;
}

/** Bottom sheet with products that are similar to one on the receipt. */
export const SimilarProductsSheet = ({ products, close, ...list }: Props) => (
  <AutoOpenSheet snapPoints={['85%']} closeID={TestIds.btnScanScanresultTouchableOpacity10} onClosed={close}>
    <BottomSheetScrollView contentContainerStyle={styles.products}>
      <Text role="heading" style={textStyles.heading}>
        {`${I18n.t('scan.findSimilar')} (${products.length})`}
      </Text>
      {products.map((product, index) => (
        <ListedProduct key={product.code} {...list} product={product} place={index + 1} comeFrom="receipt" ids={IDS} />
      ))}
    </BottomSheetScrollView>
  </AutoOpenSheet>
);

const styles = StyleSheet.create({ products: { gap: 10, padding: 16 } });
