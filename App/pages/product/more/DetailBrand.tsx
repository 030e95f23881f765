/*
 * Shows a strip of products under a heading that leads to the brand's page. The search result
 * passes through topInStock, and an empty outcome hides the heading as well as the strip.
 */
import { useMemo } from 'react';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { I18n } from '@/i18n';
import type { ProductSearchResult } from '@/services/product/records';
import CategoryHeader from './CategoryHeader';
import { topInStock, ProductStrip, useListAnalytics } from './ProductStrip';

interface Props {
  data?: ProductSearchResult;
  brandCode: string;
  brandName?: string;
}

/** Other products of the same brand. */
export default function DetailBrand({ data, brandCode, brandName = '' }: Props) {
  const navigation = useAppNavigation();
  // An absent result goes through topInStock too, so the code below can treat products as a list.
  const products = useMemo(() => topInStock(data?.products), [data]);
  // Analytics uses one brand name for both languages.
  const itemListData = useListAnalytics('pdpBrand', { brandCode, brandName: products[0]?.masterBrand?.gtmName });
  // This return has to stay below the hooks, because React needs them called in the same order on
  // each render.
  if (!products.length) return null;
  // `name` is the title of the brand's page.
  const openBrand = () => navigation.singlePush('PromotionBrand', { brandCode, name: brandName });
  return (
    <ProductStrip
      head={<CategoryHeader title={I18n.t('pdp.moreOfBrand', { n: brandName })} open={openBrand} isViewAll={false} />}
      products={products}
      itemListData={itemListData}
    />
  );
}
