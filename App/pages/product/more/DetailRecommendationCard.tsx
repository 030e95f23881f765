/*
 * Shows up to three products of a set as a strip under a title. The title stays even when the list
 * is empty, because `ProductStrip` then leaves out only the row.
 */
import { StyleSheet, Text } from 'react-native';
import type { ItemListRef } from '@/analytics/events/records';
import type { Recommendation } from '@/analytics/recommendation/records';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import { ProductStrip, useListAnalytics } from './ProductStrip';

interface Props {
  products: readonly Product[];
  itemListData?: ItemListRef;
  nexoReferrerData?: Recommendation;
}

const MAX_PRODUCTS = 3;

/** Products that form a set with this one. */
export default function DetailRecommendationCard({ products, itemListData, nexoReferrerData }: Props) {
  // Called even if the caller passes a list of its own, because a hook must not be called
  // conditionally. It serves only as the fallback below.
  const ownList = useListAnalytics('pdpComboSet');
  return (
    <ProductStrip
      head={
        <Text role="heading" style={styles.title}>
          {I18n.t('pdp.comboSet')}
        </Text>
      }
      products={products.slice(0, MAX_PRODUCTS)}
      itemListData={itemListData ?? ownList}
      nexoReferrerData={nexoReferrerData}
    />
  );
}

const styles = StyleSheet.create({
  title: { ...textStyles.heading, paddingHorizontal: 15 },
});
