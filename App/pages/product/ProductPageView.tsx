import { useRef } from 'react';
import { KeyboardAvoidingView, Platform, ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { palette } from '@/components/theme';
import NewBuyMoreOffer from './offers/NewBuyMoreOffer';
import { TapSectionHeader } from './TapSectionHeader';
import { useDuoLandscape } from '@/components/theme/DuoLayoutHooks';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { ProductDetailParams } from '@/navigation/params';
import { betweenBars } from '@/platform/focus';
import type { RootState } from '@/store/reducers';
import { isRunning } from './flashSale';
import type { FooterHandle } from './footer/FooterCart';
import { ShowFooterCart } from './footer/ShowFooterCart';
import DetailHeader from './header/DetailHeader';
import DetailSwiper from './pictures/DetailSwiper';
import { Safely, sections, type SectionName } from './sections';
import { ProductDetailContentSkeleton, ProductDetailImagesSkeleton, ProductDetailSummarySkeleton } from './skeletons';
import { AgeWarning } from './summary/AgeWarning';
import BuyMoreOffer from './summary/BuyMoreOffer';
import { CollectionTag } from './summary/CollectionTag';
import { DetailArriveDate } from './summary/DetailArriveDate';
import DetailSummary from './summary/DetailSummary';
import { OfferTag } from './summary/OfferTag';
import { ShowAvailableStore } from './summary/ShowAvailableStore';
import { UnknownProduct } from './UnknownProduct';
import { useArrival } from './useArrival';
import { useAvailability } from './useAvailability';
import { useProductPage } from './useProductPage';
import { useSectionScroll } from './useSectionScroll';

const names = Object.keys(sections) as SectionName[];

interface Props {
  visit: ProductDetailParams;
  /** Goes where the shopper came from. */
  leave: () => void;
  /** Closes the pane that the page stands in. */
  onEmbedClose?: () => void;
}

export function ProductPageView({ visit, leave, onEmbedClose }: Props) {
  const page = useProductPage(visit, leave);
  const { product, isPending, isExpress, flashSale, multiBuy } = page;
  const available = useAvailability(page);
  const arrival = useArrival(page, available);
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  const duoLandscape = useDuoLandscape();
  const footer = useRef<FooterHandle>(null);
  const scroll = useSectionScroll(visit.itemCode, isRunning(flashSale));
  if (page.isUnknown) return <UnknownProduct leave={leave} />;

  const isKnown = Boolean(product.code);
  const memberTiers = isLogin ? multiBuy?.zuduMemberMultiBuyDatas : undefined;
  const tiers = memberTiers?.length ? memberTiers : multiBuy?.zuduMultiBuyDatas;
  const ccsTagView = FeatureFlags.enableCCSLayout() && <CollectionTag data={product} />;
  const openOffers = () => scroll.openSection('offers');
  const add = (quantity: number) => footer.current?.add(quantity);
  return (
    <View style={styles.page}>
      <DetailHeader
        {...scroll.header}
        productData={product}
        fromPdp
        duoLandscape={duoLandscape}
        onEmbedClose={onEmbedClose}
      />
      <KeyboardAvoidingView behavior={Platform.OS === 'ios' ? 'padding' : undefined} style={styles.page}>
        <ScrollView
          {...scroll.props}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.content}
          style={betweenBars}
        >
          <View onLayout={scroll.measure('pictures')}>
            {isKnown ? (
              <Safely>
                <DetailSwiper
                  dataList={product.images}
                  data={product}
                  itemCode={visit.itemCode}
                  isPending={isPending}
                  activeFlashSale={isRunning(flashSale)}
                  flashSaleDetail={flashSale}
                />
              </Safely>
            ) : (
              <ProductDetailImagesSkeleton />
            )}
          </View>
          <View onLayout={scroll.measure('summary')} style={styles.summary}>
            {ccsTagView}
            {isKnown ? (
              <DetailSummary
                data={product}
                isPending={isPending}
                isExpressDelivery={isExpress}
                flashSaleDetail={flashSale}
                cameFrom="ProductDetailPage"
                onPressRating={() => scroll.openSection('reviews')}
              />
            ) : (
              <ProductDetailSummarySkeleton />
            )}
            {!isPending && (
              <>
                <OfferTag
                  zuduPromotions={page.promotions?.zuduPromotions ?? product.zuduPromotions}
                  onTagPress={openOffers}
                  onViewMorePress={openOffers}
                />
                {/* What is known to come has its room, so that nothing moves when it does. */}
                {!page.ageWarnings && product.zuduIsAdultOnly && <View style={styles.warning} />}
                <Safely>
                  <AgeWarning slots={page.ageWarnings} />
                </Safely>
                {!multiBuy && !!product.zuduFirstMultiBuyDatas?.length && <View style={styles.tiers} />}
                <Safely>
                  {FeatureFlags.isEnablePricePromotionRevampDisplay() ? (
                    <NewBuyMoreOffer dataList={multiBuy?.zuduMultiBuyDatas} cfbDataList={memberTiers} add={add} />
                  ) : (
                    <BuyMoreOffer dataList={tiers} add={add} />
                  )}
                </Safely>
                <ShowAvailableStore {...available} />
                <DetailArriveDate {...arrival} />
              </>
            )}
          </View>
          <View onLayout={scroll.measure('tabs')}>{!isPending && <TapSectionHeader {...scroll.tabs} />}</View>
          {isPending ? (
            <ProductDetailContentSkeleton />
          ) : (
            names.map((name) => {
              const { Part } = sections[name];
              return (
                <View key={name} onLayout={scroll.measure(name)}>
                  <Safely>
                    <Part page={page} isNear={scroll.isNear(name)} />
                  </Safely>
                </View>
              );
            })
          )}
        </ScrollView>
        {!isPending && (
          <View style={styles.footer}>
            <ShowFooterCart
              {...available}
              ref={footer}
              data={product}
              isExpressDelivery={isExpress}
              flashSaleDetail={flashSale}
              searchType={visit.searchType}
              itemIndex={visit.itemIndex}
              itemListData={visit.itemListData}
              vantroParams={visit.vantroParams}
              nexoReferrerData={visit.nexoReferrerData}
            />
          </View>
        )}
      </KeyboardAvoidingView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  // The foot lies over the end of the page.
  content: { paddingBottom: 70 },
  summary: { backgroundColor: palette.card },
  warning: { height: 56 },
  tiers: { height: 89 },
  footer: { position: 'absolute', right: 0, bottom: 0, left: 0 },
});
