/*
 * Shows the receipts of one chosen month as a flat list of cards and lines, under a year and a
 * month picker. The chosen month feeds useReceipts, whose items pass through receiptRows together
 * with the expanded orders, and renderRow draws each row by its kind. Cards and lines report back
 * through toggle, requestProduct and setSubject, so the state they share lives here. Setting a
 * subject opens the review sheet, and an accepted review is remembered locally, so that its line
 * shows as reviewed without reloading the receipts.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Notice } from '@/components/kit/Notice';
import { ListLoading } from '@/components/loading/ListLoading';
import { OrderLoadStatus } from '@/components/orders/OrderLoadStatus';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { SelectInput } from '@/components/wheel/SelectInput';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n, inLanguage } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import { ProfileConstants } from '@/utils/account/ProfileConstants';
import { formatShopTime } from '@/utils/dates/clock';
import { closestMonth, recentMonthsByYear } from './months';
import { PhysicalOrderCard } from './PhysicalOrderCard';
import { PhysicalOrderCardProductReview, type ReceiptProduct } from './PhysicalOrderCardProductReview';
import { ReceiptActions } from './ReceiptActions';
import { ReceiptLine } from './ReceiptLine';
import { type ReceiptRow, receiptRows } from './rows';
import { useReceiptProducts } from './useReceiptProducts';
import { useReceipts } from './useReceipts';

/**
 * Indexed by month number minus one, so ProfileConstants.MONTHS must list the months from January
 * to December.
 */
const names = Object.values(ProfileConstants.MONTHS);
const nameOf = (month: number) => names[month - 1]?.[inLanguage({ en: 'en-US', zt: 'zh-CN' })] ?? '';
const thisMonth = () => [Number(formatShopTime(undefined, 'YYYY')), Number(formatShopTime(undefined, 'M'))] as const;

/** The member's store receipts, month by month. */
export function PhysicalOrderHistoryList() {
  const monthCount = useSelector(({ base }: RootState) => base.physicalStoreHistoryConfig?.physicalStoreHistoryMonth);
  // The 1 stands for the current month, which comes on top of the configured number. With "24" in
  // August 2024 the count is 25: eight months of 2024, all of 2023, and December to August of
  // 2022. An absent or unreadable setting counts as 0, which still offers this year's months.
  const years = recentMonthsByYear(1 + (Number.parseInt(monthCount ?? '', 10) || 0), thisMonth());
  const [[year, month], setChosen] = useState(thisMonth);
  const [expandedReceipts, setExpandedReceipts] = useState<readonly string[]>([]);
  const [subject, setSubject] = useState<ReceiptProduct>();
  /** Products reviewed since the receipts were loaded. */
  const [reviewed, setReviewed] = useState<readonly string[]>([]);
  const { items, state, hasMore, refresh, loadMore } = useReceipts(year, month);
  const { products, requestProduct } = useReceiptProducts();
  // Without this flag no product is requested from the online shop: the cards get no products, and
  // the lines skip their requests.
  const hasReviews = FeatureFlags.isEnablePhysicalOrderReview();

  const selectMonth = (nextYear: number, nextMonth: number) => {
    // The new year may not offer the old month. Going from December 2023 to 2024 in August 2024
    // selects 8, the latest month so far.
    setChosen([nextYear, closestMonth(years, nextYear, nextMonth)]);
    setExpandedReceipts([]);
  };
  const months = years.find((entry) => entry.year === year)?.months ?? [];
  const toggle = (order: string) =>
    setExpandedReceipts((all) => (all.includes(order) ? all.filter((other) => other !== order) : [...all, order]));

  const renderRow = ({ item: row }: { item: ReceiptRow }) => {
    const { receipt, isLast } = row;
    if (row.kind === 'tools') return <ReceiptActions receipt={receipt} products={products} />;
    if (row.kind === 'receipt')
      return (
        <PhysicalOrderCard
          data={receipt}
          isOpen={row.isOpen}
          toggle={toggle}
          products={hasReviews ? products : undefined}
          requestProduct={requestProduct}
        />
      );
    const { order = '' } = receipt;
    const { item } = row;
    // A line can be reviewed only if the receipt says 'AVAILABLE_FOR_REVIEW' and no review of it
    // was accepted since loading.
    return (
      <ReceiptLine
        order={order}
        item={item}
        isLast={isLast}
        hasReviews={hasReviews}
        product={products[item.productNumber ?? '']}
        isReviewed={item.review !== 'AVAILABLE_FOR_REVIEW' || reviewed.includes(`${order} ${item.code}`)}
        requestProduct={requestProduct}
        review={setSubject}
      />
    );
  };
  const renderBody = () => {
    // Without items there is only loading or failure to show. A failure after receipts have
    // arrived appears in the footer instead, so they stay visible.
    if (!items) return <OrderLoadStatus hasFailed={state === 'failed'} title="order.receiptsFailed" retry={refresh} />;
    if (!items.length) return <Notice image={Images.cartEmptyPlaceholder} title={I18n.t('order.noReceipts')} />;
    // The key remounts the list for another month, so it starts at the top. renderRow reads
    // products and reviewed, which aren't part of data; extraData makes the rows follow them.
    // Reaching the end loads more only in the 'loaded' state, so after a failure the member
    // retries with the button.
    return (
      <FlatList
        key={`${year}-${month}`}
        data={receiptRows(items, expandedReceipts, hasReviews)}
        keyExtractor={({ key }) => key}
        renderItem={renderRow}
        extraData={[products, reviewed]}
        initialNumToRender={5}
        maxToRenderPerBatch={4}
        windowSize={7}
        onEndReached={() => state === 'loaded' && loadMore()}
        onEndReachedThreshold={0.1}
        ListFooterComponent={
          state === 'failed' ? <NetErrorButton onPress={loadMore} isBelow /> : <ListLoading hasMore={hasMore} />
        }
        contentContainerStyle={styles.list}
      />
    );
  };
  const chooseMonth = (name?: string) => {
    const next = months.find((candidate) => nameOf(candidate) === name);
    // Choosing the current month again is ignored, as selectMonth would collapse the open
    // receipts.
    if (next !== undefined && next !== month) selectMonth(year, next);
  };
  return (
    <View style={styles.page}>
      <View style={styles.pickers}>
        <SelectInput
          accessibilityLabel={I18n.t('order.year')}
          data={years.map((entry) => String(entry.year))}
          value={String(year)}
          onChange={([chosen]) => Number(chosen) !== year && selectMonth(Number(chosen), month)}
          style={styles.picker}
        />
        <SelectInput
          accessibilityLabel={I18n.t('order.month')}
          data={months.map(nameOf)}
          value={nameOf(month)}
          onChange={([chosen]) => chooseMonth(chosen)}
          style={styles.picker}
        />
      </View>
      {renderBody()}
      <PhysicalOrderCardProductReview
        subject={subject}
        close={() => setSubject(undefined)}
        onSubmitSuccess={(done) => {
          // Must have the same form as the key that renderRow looks up for isReviewed.
          setReviewed((all) => [...all, `${done.order} ${done.productCode}`]);
          // By now the member may be about to review something else.
          setSubject((current) => (current === done ? undefined : current));
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  pickers: { ...centeredColumn, flexDirection: 'row', gap: 10, padding: 10 },
  picker: { flex: 1, paddingHorizontal: 14, borderRadius: 12, backgroundColor: palette.card },
  list: { ...centeredColumn, paddingHorizontal: 10, paddingBottom: 60 },
});
