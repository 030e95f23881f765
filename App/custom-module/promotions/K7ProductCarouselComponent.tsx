/*
 * Shows a row of products found by the codes in a promotion component, or in the nested component
 * whose tab is selected. The nested components are loaded first, then the active one supplies the
 * codes for the search, and the answer goes to the row. Selecting a tab changes the codes and with
 * them the key of the request.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { withErrorReport } from '@/analytics/events/withErrorReport';
import { followLink } from '@/components/kit/followLink';
import { useAnswer } from '@/components/kit/useAnswer';
import { useDestination } from '@/components/listing/useDestination';
import { I18n, inLanguage } from '@/i18n';
import type { Product } from '@/services/product/records';
import type { PromotionComponent } from '@/services/promotions/records';
import { TabTitles } from '../products/PromotionHeader';
import { searchProducts } from '../products/sources';
import { TitledProductRow } from '../products/TitledProductRow';
import { splitIds, useCmsComponents } from './useCmsComponents';

interface Props {
  data: PromotionComponent;
  /** "ProductTitleWithTags" has a tab for each of its nested components. */
  mode?: 'ProductTitleWithTags';
}

/** Products in one row, optionally with tabs. */
export function K7ProductCarouselComponent({ data, mode }: Props) {
  const [active, selectTab] = useState(0);
  // Without a mode this passes undefined, which gives an empty list and no request key, yet the
  // hook still runs on every render as React requires.
  const tabs = useCmsComponents(mode && data.nestedComponents);
  // Until the tabs have loaded, `{}` stands in for the active one. It has no codes, so no search
  // starts.
  const { productCodes, categoryCodes, title, searchQuery }: PromotionComponent = mode ? (tabs[active] ?? {}) : data;
  const codes = { productCodes: splitIds(productCodes), categoryCodes: splitIds(categoryCodes) };
  const isEmpty = codes.productCodes.length + codes.categoryCodes.length === 0;
  // `codes` is a new object on each render, so its JSON text is the key, which stays equal while
  // the codes do.
  const { answer, state, refresh } = useAnswer({
    key: isEmpty ? undefined : JSON.stringify(codes),
    refreshKey: useDestination(),
    isPublic: true,
    // `searchProducts` answers through callbacks, so a promise wraps it. It settles once: a second
    // call of `resolve` would have no effect.
    request: () =>
      withErrorReport(
        new Promise<readonly Product[]>((resolve, reject) => searchProducts(codes, resolve, { onFailure: reject })),
      ),
  });
  const products = isEmpty ? [] : answer;
  // With tabs, the module stays even if the selected one has no products; otherwise the shopper
  // could not switch to another.
  if (mode ? tabs.length === 0 : !products?.length) return null;
  const lang = inLanguage({ en: 'en', zt: 'zt' });
  return (
    <TitledProductRow
      title={title}
      label={I18n.t('viewAll')}
      onOpen={searchQuery ? () => followLink(searchQuery) : undefined}
      tabs={
        tabs.length > 1 && (
          <View style={styles.tabs}>
            <TabTitles
              items={tabs.map((tab) => ({ title: { [lang]: tab.title } }))}
              lang={lang}
              active={active}
              onSelect={selectTab}
            />
          </View>
        )
      }
      tab={active}
      products={products}
      onRetry={state === 'failed' ? refresh : undefined}
    />
  );
}

const styles = StyleSheet.create({ tabs: { paddingHorizontal: 12, paddingBottom: 8 } });
