/*
 * Puts a whole product page together: header, scrolling body and a footer floating over it. One
 * hook supplies the data of the visit and another the scroll state, which ties header, tabs and
 * sections together: the parts report their layout, and the page can jump to a section by its
 * name. While the product is pending, skeletons stand in for the sections, and there are no tabs
 * and no footer. An unknown product replaces the page with a notice.
 */
import { memo, useCallback, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { InViewContext } from '@/components/home/InViewContext';
import { TapSectionHeader } from '@/components/product-page/TapSectionHeader';
import { palette } from '@/components/theme';
import { useDuoLandscape } from '@/components/theme/DuoLayoutHooks';
import { ExpressPageContext } from '@/components/theme/useIsExpress';
import { centeredPage, PAGE_WIDTH, PaneWidthContext, usePaneWidth } from '@/components/theme/windowLayout';
import type { ProductDetailParams } from '@/navigation/params';
import { isSaleRunning } from './flashSale';
import type { FooterHandle } from './footer/FooterCart';
import { ShowFooterCart } from './footer/ShowFooterCart';
import DetailHeader from './header/DetailHeader';
import { ProductNotFound } from './ProductNotFound';
import { ProductOverview } from './ProductOverview';
import { SectionBoundary, sections, type SectionName } from './sections';
import { ProductDetailContentSkeleton } from './skeletons';
import { useAvailability } from './useAvailability';
import { useProductPage, type ProductPage } from './useProductPage';
import { useSectionScroll } from './useSectionScroll';

/**
 * Object keys keep their order of definition, so the sections appear on the page in the order in
 * which `sections` lists them.
 */
const names = Object.keys(sections) as SectionName[];

interface PlacedProps {
  name: SectionName;
  page: ProductPage;
  isNear: boolean;
  measure: ReturnType<typeof useSectionScroll>['measure'];
}

/**
 * Memoized, so that scrolling past one section does not render the others again as long as their
 * props stay the same. `measure(name)` runs during render and returns the layout handler.
 */
const PlacedSection = memo(({ name, page, isNear, measure }: PlacedProps) => {
  const { Part } = sections[name];
  return (
    <View onLayout={measure(name)}>
      <SectionBoundary>
        <Part page={page} isNear={isNear} />
      </SectionBoundary>
    </View>
  );
});

interface Props {
  visit: ProductDetailParams;
  /** Returns to where the shopper came from. */
  goBack: () => void;
  /** Closes the pane that contains the page. */
  onEmbedClose?: () => void;
}

export function ProductPageView({ visit, goBack, onEmbedClose }: Props) {
  const page = useProductPage(visit, goBack);
  const { product, isPending, isExpress, flashSale } = page;
  const available = useAvailability(page);
  const duoLandscape = useDuoLandscape();
  // Limited to the width of the centered column, so that on a wide screen the content does not
  // size itself by the whole pane.
  const width = Math.min(usePaneWidth(), PAGE_WIDTH);
  // Empty while the page is pending, as the footer is not mounted then; `add` does nothing in that
  // case.
  const footer = useRef<FooterHandle>(null);
  // Stays the same function for the life of the page, or the memoized overview would render each
  // time.
  const add = useCallback((quantity: number) => footer.current?.add(quantity), []);
  const scroll = useSectionScroll(visit.itemCode, isSaleRunning(flashSale));
  // Must stay below the hooks, which React needs to run in the same order on each render.
  if (page.isUnknown) return <ProductNotFound goBack={goBack} />;

  // `InViewContext` stops the carousel's autoplay once the head has scrolled out of view.
  return (
    <ExpressPageContext value={isExpress}>
      <View style={styles.page}>
        <DetailHeader
          {...scroll.header}
          productData={product}
          fromPdp
          duoLandscape={duoLandscape}
          onEmbedClose={onEmbedClose}
        />
        <View style={styles.page}>
          <PaneWidthContext value={width}>
            <ScrollView
              {...scroll.props}
              showsVerticalScrollIndicator={false}
              keyboardShouldPersistTaps="handled"
              contentContainerStyle={styles.content}
            >
              <View onLayout={scroll.measure('head')}>
                <InViewContext value={scroll.isHeadInView}>
                  <ProductOverview page={page} openSection={scroll.openSection} add={add} />
                </InViewContext>
              </View>
              <View onLayout={scroll.measure('tabs')}>{!isPending && <TapSectionHeader {...scroll.tabs} />}</View>
              {isPending ? (
                <ProductDetailContentSkeleton />
              ) : (
                names.map((name) => (
                  <PlacedSection
                    key={name}
                    name={name}
                    page={page}
                    isNear={scroll.renderedSections.has(name)}
                    measure={scroll.measure}
                  />
                ))
              )}
            </ScrollView>
          </PaneWidthContext>
          {!isPending && (
            <View style={styles.footer}>
              <ShowFooterCart
                {...available}
                ref={footer}
                data={product}
                flashSaleDetail={flashSale}
                searchType={visit.searchType}
                itemIndex={visit.itemIndex}
                itemListData={visit.itemListData}
                vantroParams={visit.vantroParams}
                nexoReferrerData={visit.nexoReferrerData}
              />
            </View>
          )}
        </View>
      </View>
    </ExpressPageContext>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  // Leaves space for the footer, which covers the end of the page.
  content: { ...centeredPage, paddingBottom: 70 },
  footer: { ...centeredPage, position: 'absolute', bottom: 0 },
});
