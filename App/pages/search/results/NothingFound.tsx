import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { LineTitleLine } from '@/components/kit/Lines';
import { GoodsList } from '@/components/listing/grid/GoodsList';
import { BrandDirectBanner, type BrandShortcut } from '@/components/search/BrandDirectBanner';
import { textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import SearchActions from '@/store/search/slice';
import { TestIds, testID } from '@/utils/testIds';
import { ScanTooltip } from '../landing/ScanTooltip';
import { useScanTooltip } from '../landing/useScanTooltip';
import { MarkedText } from './MarkedText';

interface Props {
  words: string;
  isInStore: boolean;
  brands?: readonly BrandShortcut[];
  /** Tells of the scanner. */
  hasHint: boolean;
}

function Message({ words, isInStore }: Pick<Props, 'words' | 'isInStore'>) {
  const isNew = FeatureFlags.enableSearchSpeckCheckingFirst() && !isInStore;
  return (
    <View role="status" style={styles.message}>
      <Image source={Images.searchNoResult} resizeMode="contain" style={styles.picture} />
      {isNew && (
        <Text role="heading" style={styles.title}>
          {I18n.t('search.noResultFound')}
        </Text>
      )}
      <MarkedText
        {...testID(TestIds.txtNoResult)}
        text={isNew ? 'search.cannotFindExactMatch' : isInStore ? 'search.noResultFlagShip' : 'search.noResult'}
        words={words.trim()}
        style={styles.text}
      />
      <Text {...testID(TestIds.txtSearchDec)} style={styles.advice}>
        {I18n.t(isNew ? 'search.newDesc' : 'search.desc')}
      </Text>
    </View>
  );
}

/** Says that there is nothing for these words, and offers what others buy. */
export function NothingFound(props: Props) {
  const tooltip = useScanTooltip();
  const [products, setProducts] = useState<readonly Product[]>();
  useEffect(() => {
    const show = ({ products: offered }: { products?: readonly Product[] }) => setProducts(offered);
    AppStore.dispatch(SearchActions.getProductRecommendation({}, show));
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
          {!!products?.length && (
            <LineTitleLine
              title={I18n.t(
                FeatureFlags.enableSearchSpeckCheckingFirst()
                  ? 'goodsDetail.othersSearching'
                  : 'goodsDetail.youMayAlsoLike',
              )}
            />
          )}
        </>
      )}
    />
  );
}

const styles = StyleSheet.create({
  hint: { paddingTop: 10 },
  message: { alignItems: 'center', paddingTop: 32, paddingBottom: 16, paddingHorizontal: 32 },
  picture: { width: 151, height: 94 },
  title: { ...textStyles.heading, marginTop: 24 },
  text: { ...textStyles.bodyLarge, maxWidth: '100%', marginTop: 16, textAlign: 'center' },
  advice: { ...textStyles.caption, marginTop: 8, textAlign: 'center' },
});
