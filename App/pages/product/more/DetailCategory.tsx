import { startTransition, useEffect, useMemo, useState } from 'react';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { Product } from '@/services/product/records';
import { stripBpPrefix } from '@/utils/cart/ids';
import { supportHDE } from '@/utils/product/deliveryMethods';
import CategoryHeader from './CategoryHeader';
import { topInStock, ProductStrip, useListAnalytics } from './ProductStrip';

interface Props {
  categoryCode: string;
  categoryName?: string;
  /** The product of the page, which is left out of the list. */
  itemCode?: string;
}

/** Other products of the same category, with a link to it. */
export default function DetailCategory({ categoryCode, categoryName = '', itemCode = '' }: Props) {
  const [items, setItems] = useState<readonly Product[]>();
  useEffect(() => {
    let isWanted = true;
    GoodsApi.getGoodsBySameCategory({ categoryCode, pageNo: 1, pageSize: 10 }).then(
      ({ data }) => {
        if (isWanted && Array.isArray(data)) startTransition(() => setItems(data));
      },
      // Without them there is still the link to the category.
      () => undefined,
    );
    return () => {
      isWanted = false;
    };
  }, [categoryCode]);
  const isExpress = useIsExpress();
  const otherProducts = useMemo(() => {
    const isOther = ({ code = '' }: Product) => stripBpPrefix(code) !== stripBpPrefix(itemCode);
    return topInStock(items?.filter((product) => isOther(product) && (!isExpress || supportHDE(product))));
  }, [items, itemCode, isExpress]);
  const itemListData = useListAnalytics('pdpCategory', { categoryCode, categoryName });
  // The category has no other products in stock.
  if (items && !otherProducts.length) return null;
  return (
    <ProductStrip
      head={
        <CategoryHeader
          title={I18n.t('pdp.moreOfCategory', { n: categoryName })}
          contentType="PLPC"
          code={categoryCode}
          isViewAll={false}
        />
      }
      products={otherProducts}
      itemListData={itemListData}
    />
  );
}
