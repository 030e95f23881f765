import { useEffect, useEffectEvent, useRef } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ItemListRef } from '@/analytics/events/records';
import type { ShownProducts } from '@/components/product/row/useLatestLoad';

/** Reports a row of products once when it is shown, and again only if its products change. */
export function useReportListView(
  products: ShownProducts['products'],
  { item_list_id, item_list_name, previousRouteName }: ItemListRef & { previousRouteName?: string },
  isShown = true,
) {
  const reported = useRef('');
  useEffect(() => {
    if (!isShown || !products?.length) return;
    const signature = `${item_list_id}:${products[0]?.code ?? ''}:${products.length}`;
    if (signature === reported.current) return;
    reported.current = signature;
    FAEventLogger.sendGeneralViewItemListEventLog({ item_list_id, item_list_name, previousRouteName, products });
  }, [products, item_list_id, item_list_name, previousRouteName, isShown]);
}

/** Reports products each time they have loaded, and each time their module comes into view. */
export function useReportEachView(products: ShownProducts['products'], list: ItemListRef, isShown = true) {
  const report = useEffectEvent(() => {
    const { item_list_id, item_list_name } = list;
    if (isShown && products?.length)
      FAEventLogger.sendGeneralViewItemListEventLog({ item_list_id, item_list_name, products });
  });
  useEffect(() => report(), [products, isShown]);
}
