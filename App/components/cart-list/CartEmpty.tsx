import { useEffect, type PropsWithChildren } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Notice } from '@/components/kit/Notice';
import { useAnswer } from '@/components/kit/useAnswer';
import { GoodsList } from '@/components/listing/grid/GoodsList';
import { SuggestionsTitle } from '@/components/listing/grid/SuggestionsTitle';
import { useDestination } from '@/components/listing/useDestination';
import { findProducts } from '@/components/product/findProducts';
import { palette } from '@/components/theme';
import { useGoodsListDuoLayout } from '@/components/theme/DuoLayoutHooks';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { isPaymentInDoubt } from '@/store/payment/pollPayment';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { ReceiptScanCard } from './ReceiptScanCard';
import { reportCart } from './reportCart';

const BEST_SELLERS = {
  currentPage: 0,
  pageSize: 10,
  query: '::category:bestSeller',
  fields: 'FULL',
  sort: 'bestSeller',
};

const noProducts: readonly Product[] = [];

/** Best-selling products. If they cannot be loaded, the section is left out without an error. */
function useBestSellers(isWanted: boolean) {
  const { answer } = useAnswer({
    key: isWanted ? 'bestSellers' : undefined,
    refreshKey: useDestination(),
    isPublic: true,
    request: async () => findProducts(BEST_SELLERS),
  });
  return answer ?? noProducts;
}

export function EmptyIndicator() {
  const isExpress = useIsExpress();
  // The cart may be empty because its products have just been ordered.
  if (useSelector(isPaymentInDoubt))
    return (
      <Notice
        image={Images.cartEmptyPlaceholder}
        title={I18n.t('payment.lookingTitle')}
        text={I18n.t('payment.lookingText')}
      />
    );
  return (
    <Notice
      image={Images.cartEmptyPlaceholder}
      ids={{ title: TestIds.txtEmptyTitle, text: TestIds.txtEmptyDesc, button: TestIds.btnGoShopping }}
      title={I18n.t('cart$.emptyCartTitle')}
      text={
        isExpress
          ? undefined
          : I18n.t(FeatureFlags.enableCCSLayout() ? 'ccs.cart.emptyCartDesc' : 'cart$.emptyCartDesc')
      }
      onPress={isExpress ? NavigationService.popToExpressHomeTab : NavigationService.popToHomeTab}
      label={I18n.t(isExpress ? 'cart$.emptyCartGoShoppingButton' : 'cart$.shopNow')}
    />
  );
}

interface Props extends PropsWithChildren {
  /** Shows best-selling products. */
  showAffinity?: boolean;
}

/** Replaces the lines of an empty cart. `children` are shown above it. */
export function CartEmpty({ showAffinity = true, children }: Props) {
  const isExpress = useIsExpress();
  // `CartList1` reports all other carts. Without this, marketing could remind the shopper of products that were removed.
  useEffect(() => reportCart(AppStore.getState().cart.currentCart), []);
  const grid = useGoodsListDuoLayout();
  const products = useBestSellers(showAffinity && !isExpress);
  const canScan = useSelector(({ base }: RootState) => base.buConfig?.IMAGE_SEARCH?.IS_RECEIPT_SEARCH_ENABLE === true);
  const header = (
    <>
      {children}
      <EmptyIndicator />
      {canScan && !isExpress && <ReceiptScanCard />}
    </>
  );
  return (
    <View {...testID(TestIds.cartEmptyViewIsExpressDelivery)} style={styles.page}>
      {products.length ? (
        <GoodsList
          {...grid}
          dataList={products}
          ListHeaderComponent={() => (
            <>
              {header}
              <SuggestionsTitle />
            </>
          )}
        />
      ) : (
        // Centred only in the express shop. Elsewhere, the best sellers below it would push it up when they appear.
        <ScrollView contentContainerStyle={isExpress && styles.centred}>{header}</ScrollView>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  centred: { flexGrow: 1 },
});
