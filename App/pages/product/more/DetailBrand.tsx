import { useMemo } from 'react';
import CategoryHeader from './CategoryHeader';
import { I18n } from '@/i18n';
import type { ProductSearchResult } from '@/services/product/records';
import { firstInStock, ProductStrip, useReportedList } from './ProductStrip';

interface Props {
  data?: ProductSearchResult;
  brandCode?: string;
  brandName?: string;
}

/** Other things by the same maker. */
export default function DetailBrand({ data, brandCode, brandName = '' }: Props) {
  const products = useMemo(() => firstInStock(data?.products), [data]);
  // Reports know makers by one name in both languages.
  const itemListData = useReportedList('pdpBrand', { brandCode, brandName: products[0]?.masterBrand?.gtmName });
  if (!products.length) return null;
  return (
    <ProductStrip
      head={
        <CategoryHeader
          title={I18n.t('pdp.moreOfBrand', { n: brandName })}
          contentType="BRD"
          code={brandCode}
          isViewAll={false}
        />
      }
      products={products}
      itemListData={itemListData}
    />
  );
}
