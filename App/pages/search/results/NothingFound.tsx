/*
 * Builds the page for a search without results: an optional scan tooltip, brand shortcuts and a
 * message, followed by recommended products. The recommendations are requested through the store,
 * but the answer comes back through a callback into local state.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GoodsList } from '@/components/listing/grid/GoodsList';
import { SuggestionsTitle } from '@/components/listing/grid/SuggestionsTitle';
import { BrandDirectBanner, type BrandShortcut } from '@/components/search/BrandDirectBanner';
import { NothingFoundMessage } from '@/components/search/NothingFoundMessage';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import SearchActions from '@/store/search/slice';
import { ScanTooltip } from '../landing/ScanTooltip';
import { useScanTooltip } from '../landing/useScanTooltip';

interface Props {
  words: string;
  /**
   * Takes precedence over the feature flag in Message, so a store search keeps its own text either
   * way.
   */
  isInStore: boolean;
  brands?: readonly BrandShortcut[];
  /** Whether to show the tooltip about scanning receipts. */
  hasHint: boolean;
}

function Message({ words, isInStore }: Pick<Props, 'words' | 'isInStore'>) {
  // Here title and advice are translated before they are passed on, while text is handed over as a
  // key.
  if (FeatureFlags.enableSearchSpeckCheckingFirst() && !isInStore)
    return (
      <NothingFoundMessage
        words={words}
        title={I18n.t('search.noResultFound')}
        text="search.cannotFindExactMatch"
        advice={I18n.t('search.newDesc')}
      />
    );
  return <NothingFoundMessage words={words} text={isInStore ? 'search.noResultFlagShip' : 'search.noResult'} />;
}

/** Says that nothing was found for these words, and recommends other products. */
export function NothingFound(props: Props) {
  // Runs even without hasHint, because hooks may not be called conditionally.
  const tooltip = useScanTooltip();
  // Undefined until the callback runs, and the suggestions title stays hidden until there is at
  // least one product.
  const [products, setProducts] = useState<readonly Product[]>();
  useEffect(() => {
    const showProducts = ({ products: offered }: { products?: readonly Product[] }) => setProducts(offered);
    // Sent once per mount and without the searched words, so new words alone do not request other
    // recommendations.
    AppStore.dispatch(SearchActions.getProductRecommendation({}, showProducts));
  }, []);
  return (
    <GoodsList
      dataList={products}
      ListHeaderComponent={() => (
        <>
          {props.hasHint && tooltip.isOpen && (
            <View style={styles.hint}>
              <ScanTooltip onDismiss={tooltip.dismiss} />
            </View>
          )}
          <BrandDirectBanner brandDirectDetails={props.brands} />
          <Message {...props} />
          {!!products?.length && <SuggestionsTitle />}
        </>
      )}
    />
  );
}

const styles = StyleSheet.create({
  hint: { paddingTop: 10 },
});
