/*
 * Lays out the top of a product page: pictures and summary, in one column or two depending on the
 * width of the pane. Both halves read the same page object and show skeletons until the product
 * has a code, then fill in further as offers, age warnings and stock arrive. Each half gets its
 * own pane width through context, so that its children measure against their column and not the
 * whole page. Requests from the summary, to open a section or add a quantity, go back up through
 * the two callbacks.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getDetailSwiperImageSize } from '@/components/product-page/pictures/slides';
import { palette } from '@/components/theme';
import { isDualPaneLayout, PaneWidthContext, usePaneWidth } from '@/components/theme/windowLayout';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { RootState } from '@/store/reducers';
import DetailSwiper from './DetailSwiper';
import { isSaleRunning } from './flashSale';
import { chooseFooter } from './footer/chooseFooter';
import NewBuyMoreOffer from './promotions/NewBuyMoreOffer';
import { SectionBoundary, type SectionName } from './sections';
import { ProductDetailImagesSkeleton, ProductDetailSummarySkeleton } from './skeletons';
import { AgeWarning } from './summary/AgeWarning';
import BuyMoreOffer from './summary/BuyMoreOffer';
import { CollectionTag } from './summary/CollectionTag';
import { DetailArriveDate } from './summary/DetailArriveDate';
import { DetailFastestDeliveryDate } from './summary/DetailFastestDeliveryDate';
import DetailSummary from './summary/DetailSummary';
import { ExpressDelivery } from './summary/ExpressDelivery';
import { OfferTag } from './summary/OfferTag';
import { ShowAvailableStore } from './summary/ShowAvailableStore';
import { useAvailability } from './useAvailability';
import { useDeliveryEstimate } from './useDeliveryEstimate';
import type { ProductPage } from './useProductPage';

interface Props {
  page: ProductPage;
  openSection: (name: SectionName) => void;
  /** Adds this quantity of the product to the cart. */
  add: (quantity: number) => void;
}

function Pictures({ page: { product, visit, isPending, flashSale } }: Pick<Props, 'page'>) {
  // The code can be known before loading ends; the pictures then show already, but `isPending`
  // keeps them from being tapped.
  if (!product.code) return <ProductDetailImagesSkeleton />;
  return (
    <SectionBoundary>
      <DetailSwiper
        dataList={product.images}
        data={product}
        itemCode={visit.itemCode}
        isPending={isPending}
        activeFlashSale={isSaleRunning(flashSale)}
        flashSaleDetail={flashSale}
      />
    </SectionBoundary>
  );
}

function Summary({ page, openSection, add }: Props) {
  // Until the promotions have loaded, those that came with the product itself stand in for them.
  const { product, isPending, isExpress, flashSale, multiBuy, promotions = product, ageWarnings } = page;
  const available = useAvailability(page);
  const arrival = useDeliveryEstimate(page, available);
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  // Member tiers count only for a logged-in shopper. An empty member list has length 0 and falls
  // back to the general tiers.
  const memberTiers = isLogin ? multiBuy?.zuduMemberMultiBuyDatas : undefined;
  const tiers = memberTiers?.length ? memberTiers : multiBuy?.zuduMultiBuyDatas;
  const openOffers = () => openSection('offers');
  // The footer is chosen here as well, because `add` works through the cart footer. With another
  // kind of footer, or without stock, the offers get no `add`.
  const footer = chooseFooter({ ...available, flashSaleDetail: flashSale, isExpressDelivery: isExpress });
  const addTier = footer.kind === 'cart' && !available.outOfStock ? add : undefined;
  // The new offer component gets the general and member tiers separately, the old one a single
  // list already chosen. The empty boxes hold 56 for the age warning and 89 for the tiers while
  // the product promises them but they have not arrived.
  return (
    <>
      {FeatureFlags.enableCCSLayout() && <CollectionTag data={product} />}
      {product.code ? (
        <DetailSummary
          data={product}
          isPending={isPending}
          flashSaleDetail={flashSale}
          cameFrom="ProductDetailPage"
          onPressRating={() => openSection('reviews')}
        />
      ) : (
        <ProductDetailSummarySkeleton />
      )}
      {!isPending && (
        <>
          <OfferTag zuduPromotions={promotions.zuduPromotions} onTagPress={openOffers} onViewMorePress={openOffers} />
          {/* Reserves space for content that is still loading, so that nothing shifts when it arrives. */}
          {!ageWarnings && product.zuduIsAdultOnly && <View style={styles.warning} />}
          <SectionBoundary>
            <AgeWarning slots={ageWarnings} />
          </SectionBoundary>
          {!multiBuy && !!product.zuduFirstMultiBuyDatas?.length && <View style={styles.tiers} />}
          <SectionBoundary>
            {FeatureFlags.isEnablePricePromotionRevampDisplay() ? (
              <NewBuyMoreOffer dataList={multiBuy?.zuduMultiBuyDatas} cfbDataList={memberTiers} add={addTier} />
            ) : (
              <BuyMoreOffer dataList={tiers} add={addTier} />
            )}
          </SectionBoundary>
          {isExpress ? (
            <ExpressDelivery stockLevelStatus={available.stockLevelStatus} />
          ) : (
            <ShowAvailableStore {...available} />
          )}
          <DetailArriveDate {...arrival} />
          <DetailFastestDeliveryDate {...arrival} />
        </>
      )}
    </>
  );
}

/** The product's images and its summary, side by side if there is room. */
export const ProductOverview = memo((props: Props) => {
  const width = usePaneWidth();
  const isBeside = isDualPaneLayout(width);
  // Side by side, the pictures get the image size for half the width and the summary the rest: in
  // a pane of 1000, if half of it allows an image of 480, the summary is 520 wide. The two add up
  // to the full width.
  const pictures = isBeside ? getDetailSwiperImageSize(width / 2).width : width;
  const summary = isBeside ? width - pictures : width;
  return (
    <View style={[styles.head, isBeside && styles.beside]}>
      <View style={{ width: pictures }}>
        <PaneWidthContext value={pictures}>
          <Pictures {...props} />
        </PaneWidthContext>
      </View>
      <View style={{ width: summary }}>
        <PaneWidthContext value={summary}>
          <Summary {...props} />
        </PaneWidthContext>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  head: { backgroundColor: palette.card },
  beside: { flexDirection: 'row' },
  warning: { height: 56 },
  tiers: { height: 89 },
});
