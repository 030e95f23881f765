import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { AppTrace, AppTraceActionType } from '@/analytics/telemetry/AppTrace';
import { PlpPaneProductList } from '@/components/express/PlpPaneProductList';
import { withExpressCart } from '@/components/express/withExpressCart';
import { ExpressModeHeader } from '@/components/header/ExpressModeHeader';
import { useAnswer } from '@/components/kit/useAnswer';
import { PlpPdpSplitView } from '@/components/split/PlpPdpSplitView';
import { usePlpPdpSplit } from '@/components/split/usePlpPdpSplit';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { ProductSourceType } from '@/library/productList/enums';
import type { RouteParams } from '@/navigation/params';
import type { ProductSearchResult } from '@/services/product/records';
import { findBrand } from '@/services/promotions/findBrand';
import { TestIds, testID } from '@/utils/testIds';
import { ExpressCartBadge } from '../ExpressCartBadge';
import { PlpBrandInfo } from './PlpBrandInfo';
import { promotionSearchQuery } from './promotionSearchQuery';

/** The products of a brand, a promotion or a category that are available for express delivery. */
function ExpressPromotionBrand() {
  const { params = {} } = useRoute<RouteProp<RouteParams, 'ExpressPromotionBrand'>>();
  const split = usePlpPdpSplit();
  const query = promotionSearchQuery(params);
  const key = params.name || params.brandCode;
  const { answer: brand } = useAnswer({ key, isPublic: true, request: () => findBrand(key ?? '') });
  const [response, setResponse] = useState<ProductSearchResult>();
  const header = useMemo(() => <PlpBrandInfo brand={brand} response={response} />, [brand, response]);
  useEffect(() => AppTrace.startTrace(AppTraceActionType.PLP_HDE), []);

  const renderBody = () => {
    if (!query || response?.pagination?.totalResults === 0)
      return (
        <View style={styles.empty}>
          <Text {...testID(TestIds.deliveryAddressExpressTextEmptyResult)} style={styles.message}>
            {I18n.t('express.plpNoResult')}
          </Text>
        </View>
      );
    return (
      <PlpPaneProductList
        cameFrom="ExpressPromotionBrand"
        source={{ type: ProductSourceType.rawQuery, data: query }}
        addOnApiParam="&filterOOS=true"
        header={header}
        getFirstTimeAPIData={(first) => {
          AppTrace.stopTrace(AppTraceActionType.PLP_HDE);
          setResponse(first);
        }}
      />
    );
  };
  return (
    <PlpPdpSplitView
      split={split}
      left={
        <View style={styles.page}>
          <ExpressModeHeader backBtn titleComponent="" />
          <View style={styles.page}>{renderBody()}</View>
          <ExpressCartBadge />
        </View>
      }
    />
  );
}

export default withExpressCart(ExpressPromotionBrand);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  message: { ...textStyles.body, color: palette.quietText, textAlign: 'center' },
});
