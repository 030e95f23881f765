import { useEffect, useRef } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ItemListRef } from '@/analytics/events/records';
import type { ShownProducts } from '@/components/product/row/useLatestLoad';

/** Reports a row of products once when it is shown, and again only if its products change. */
export function useReportListView(products: ShownProducts['products'], list: ItemListRef, isShown: boolean) {
  const { item_list_id, item_list_name } = list;
  const reported = useRef('');
  useEffect(() => {
    if (!isShown || !products?.length) return;
    const signature = `${item_list_id}:${products[0]?.code ?? ''}:${products.length}`;
    if (signature === reported.current) return;
    reported.current = signature;
    FAEventLogger.sendGeneralViewItemListEventLog({ item_list_id, item_list_name, products });
  }, [products, item_list_id, item_list_name, isShown]);
}
