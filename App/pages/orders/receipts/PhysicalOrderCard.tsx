/*
 * Draws the summary card of one store receipt and asks for the product pictures it can show. The
 * parent owns the open state: a press only reports the receipt's order to toggle, and isOpen comes
 * back as a prop. Pictures take a similar detour, since the card sends product numbers to
 * requestProduct and reads the answers from products on a later render. The rows below an open
 * card are drawn by the list, so opening changes only the card's arrow and its lower edge.
 */
import { memo, useEffect } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { SummaryRow } from '@/components/cart/summary/SummaryRows';
import { StoreLogo } from '@/components/delivery/StoreLogo';
import { ArrowDown, ArrowUp } from '@/components/icons';
import { Image } from '@/components/kit/image';
import { formatMoney } from '@/components/kit/Money';
import { MAX_THUMBNAILS, Thumbnails } from '@/components/orders/history/Thumbnails';
import { palette, textStyles } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import type { PhysicalOrder } from '@/services/orders/records';
import type { Product } from '@/services/product/records';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { formatShopTime } from '@/utils/dates/clock';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';

interface Props {
  data: PhysicalOrder;
  isOpen: boolean;
  /**
   * Receives the receipt's order, which is also the key of its expanded state in the list.
   */
  toggle: (order: string) => void;
  /** The same products in the online shop; undefined if no images are shown. */
  products?: Readonly<Record<string, Product | null | undefined>>;
  requestProduct: (productNumber?: string) => void;
}

/** The summary of a receipt. A tap expands or collapses its lines. */
export const PhysicalOrderCard = memo(({ data, isOpen, toggle, products, requestProduct }: Props) => {
  const { order = '', receiptNum = '', store, salesDate, salesAmount, earnValue = 0, rdmValue = 0, orders = [] } = data;
  // Only this boolean goes into the effect's dependencies. With products itself there, each batch
  // of answers would run the effect again.
  const hasPictures = products !== undefined;
  useEffect(() => {
    // At most MAX_THUMBNAILS numbers are requested here, even for a long receipt. The list's
    // requestProduct skips numbers that are already requested.
    if (hasPictures) for (const { productNumber } of orders.slice(0, MAX_THUMBNAILS)) requestProduct(productNumber);
  }, [hasPictures, orders, requestProduct]);
  // A path without its host; the media base URL is put in front when it is drawn. An absent or
  // empty one gives StoreLogo instead.
  const logo = store?.smallLogo?.downloadUrl;
  const Arrow = isOpen ? ArrowUp : ArrowDown;
  return (
    <Pressable
      aria-expanded={isOpen}
      role="button"
      onPress={() => toggle(order)}
      style={[styles.card, !isOpen && styles.last]}
    >
      <View style={styles.head}>
        {logo ? (
          <Image source={{ uri: EnvConfig.HYBRIS_K7_MEDIA_URL + logo }} resizeMode="contain" style={styles.logo} />
        ) : (
          <StoreLogo style={styles.logo} />
        )}
        <Text style={styles.store}>{store?.displayName}</Text>
        <Text style={styles.number}>{`${I18n.t('order.orderNo')} ${receiptNum}`}</Text>
      </View>
      <View>
        <SummaryRow
          label={I18n.t('order.transactionDate')}
          value={
            salesDate &&
            `${formatDeliveryTimeslot({ startDate: salesDate }, undefined, false, 'express')} ${formatShopTime(salesDate, 'HH:mm')}`
          }
        />
        <SummaryRow label={I18n.t('order.CFPointsEarned')} value={earnValue} />
        <SummaryRow label={I18n.t('order.redeemValue')} value={rdmValue} />
      </View>
      {products && (
        <Thumbnails
          images={orders.map(
            ({ productNumber = '' }) => goodCardSize(products[productNumber]?.images?.[0]?.url) || undefined,
          )}
        />
      )}
      <View style={styles.foot}>
        <Text style={styles.more}>{I18n.t('order.orderInfo')}</Text>
        <Arrow thin type="min" color={palette.brand} style={styles.arrow} />
        <Text style={styles.sum}>{formatMoney(salesAmount?.value, false, 2, false)}</Text>
      </View>
    </Pressable>
  );
});

/**
 * The card itself rounds only its top corners. While it is collapsed, last adds the bottom ones
 * and the gap to the next receipt; while it is open, the receipt's last line does that.
 */
const styles = StyleSheet.create({
  card: { gap: 10, padding: 14, borderTopLeftRadius: 12, borderTopRightRadius: 12, backgroundColor: palette.card },
  last: { marginBottom: 10, borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  logo: { width: 22, height: 22 },
  store: { ...textStyles.subheading, flex: 1 },
  number: textStyles.caption,
  foot: { flexDirection: 'row', alignItems: 'center', paddingTop: 10, borderTopWidth: 1, borderColor: palette.line },
  more: { ...textStyles.link, marginRight: 4 },
  arrow: { width: 20, height: 20 },
  sum: { ...textStyles.subheading, flex: 1, textAlign: 'right' },
});
