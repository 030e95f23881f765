/*
 * Combines two kinds of offers in one section: single products, sorted so that buyable ones come
 * first, and other offers that lead to a listing. Both lists are cut to the same limit until the
 * shopper opens the section, which then stays open while it is mounted. The products that are
 * shown are also reported for analytics, again whenever the sorted list or the limit changes.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import type { ItemListRef } from '@/analytics/events/records';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { RedemptionItemList } from '@/components/promotions/RedemptionItemList';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RedemptionList, RedemptionOffer } from '@/services/product/pageRecords';
import { TestIds, testID } from '@/utils/testIds';
import { createListReporter } from '../reports';
import { Section } from '../Section';
import { RedemptionOtherItemList } from './RedemptionOtherItemList';
import { sortBuyableFirst, type CartDeliveryMethod } from './sortBuyableFirst';
import { ViewAllBtn } from './ViewAllBtn';

interface Props extends CartDeliveryMethod {
  /** Products that are sold at a special price together with this one. */
  redemptionList?: RedemptionList;
  /** Other redemption offers that come with the product. */
  productList?: readonly RedemptionOffer[];
  /**
   * Handed to each product row, as is `uxcamEventLabel`, which travels there in `place`.
   */
  itemListData?: ItemListRef;
  uxcamEventLabel?: string;
}

/**
 * The limit applies to each list separately: with 3 products and 1 offer, 2 + 1 = 3 rows show at
 * first, while the button counts 4.
 */
const INITIAL_COUNT = 2;

/** Everything that is sold at a special price together with the page's product. */
export default function RedemptionPromotion({
  redemptionList,
  productList = [],
  isHD,
  isCC,
  itemListData,
  ...place
}: Props) {
  const navigation = useAppNavigation();
  const [isOpen, setOpen] = useState(false);
  const listed = redemptionList?.products;
  // The memo also keeps the array's identity between renders. Without it, the effect below would
  // see new `products` and report after each render. The empty fallback sits inside for the same
  // reason.
  const products = useMemo(() => sortBuyableFirst(listed ?? [], { isHD, isCC }), [listed, isHD, isCC]);
  const count = products.length + productList.length;
  // Once open, the limit is the sum of both lengths, so neither `slice` cuts anything off.
  const maxShown = isOpen ? count : INITIAL_COUNT;
  // React calls the function that is passed here once, for the first render, so one reporter
  // serves the component for as long as it is mounted.
  const [reportListView] = useState(createListReporter);
  useEffect(
    () => reportListView('pdpPromotionRedemption', products.slice(0, maxShown)),
    [reportListView, products, maxShown],
  );
  // This return has to stay below the hooks, because React needs the same hooks to run in each
  // render.
  if (!count) return null;
  return (
    <Section title={I18n.t('redemption.Title')} {...testID(TestIds.viewFreeGift)}>
      <Text style={styles.reminder}>{I18n.t('redemption.reminder')}</Text>
      {products.slice(0, maxShown).map((product, index) => (
        <RedemptionItemList
          {...place}
          key={product.code}
          navigation={navigation}
          redemptionItem={product}
          index={index}
          itemListData={itemListData}
        />
      ))}
      {productList.slice(0, maxShown).map((offer) => (
        <RedemptionOtherItemList key={offer.code} zuduRedemptionsItem={offer} />
      ))}
      {!isOpen && <ViewAllBtn count={count} onPress={() => setOpen(true)} />}
    </Section>
  );
}

const styles = StyleSheet.create({
  reminder: { ...textStyles.caption, lineHeight: 19 },
});
