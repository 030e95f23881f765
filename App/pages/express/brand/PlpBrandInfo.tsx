import { StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { BrandHeading } from '@/components/promotions/BrandHeading';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import type { ProductSearchResult } from '@/services/product/records';
import type { BrandDetail } from '@/services/promotions/records';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  brand?: BrandDetail;
  /** The first page of products. */
  response?: ProductSearchResult;
}

/** The name and logo of the brand or category above its products. */
export function PlpBrandInfo({ brand, response }: Props) {
  const name = response?.breadcrumbs?.[0]?.facetValueName ?? brand?.name;
  const banner = brand?.bgImage?.url;
  return (
    // It always has a height: otherwise the list would pin its bar at once, and keep it pinned when the header arrives.
    <View {...testID(TestIds.deliveryAddressExpressModeViewBrandInfo)} style={styles.head}>
      {!!banner && <Image source={{ uri: banner }} style={styles.banner} />}
      {!!name && (
        <BrandHeading isTitle name={name} nameID={TestIds.deliveryAddressExpressModeTextBrandName} logo={brand?.url} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { ...centeredColumn, gap: 10, padding: 10 },
  banner: { width: '100%', aspectRatio: 5.5, borderRadius: 8, backgroundColor: palette.fill },
});
