import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { GoodsCard } from '@/components/product/GoodsCard';
import { font } from '@/components/theme';
import { I18n } from '@/i18n';
import type { ProductDetailParams } from '@/navigation/params';
import type { Product } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { checkZuduSupportedDeliveryMethod } from '@/utils/cart/delivery';
import { isCC, isHD } from '@/utils/cart/modes';

interface Props {
  products: readonly Product[];
  isExpressDelivery?: boolean;
  goToPdpCallBack: (product: ProductDetailParams) => void;
}

const list = FAEventLogger.getGeneralItemListData('promotionRedemptionPopup');

/** "The <b>important</b> part": every second piece is important. */
const Emphasised = ({ text }: { text: string }) =>
  text.split(/<\/?b>/).map((piece, index) => (
    <Text key={index} style={index % 2 === 1 && styles.bold}>
      {piece}
    </Text>
  ));

/** Says whether the products can come the way that the cart goes. */
function DeliveryBand({ products, isExpressDelivery }: Pick<Props, 'products' | 'isExpressDelivery'>) {
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const supported = products.filter((product) =>
    checkZuduSupportedDeliveryMethod(product, isHD(cart), isCC(cart), isExpressDelivery),
  ).length;
  if (supported === products.length)
    return <Text style={[styles.band, styles.calm]}>{I18n.t('redemption.reminder')}</Text>;
  return (
    <Text style={[styles.band, styles.warning]}>
      <Emphasised text={I18n.t(supported ? 'redemption.someProductNoCC' : 'redemption.SwitchtoHDWarning')} />
    </Text>
  );
}

/** What can be had at a special price together with the products of a listing. */
export function RedemptionBottomSheet({ products, isExpressDelivery, goToPdpCallBack }: Props) {
  useEffect(() => {
    const { item_list_id, item_list_name } = list;
    FAEventLogger.sendGeneralViewItemListEventLog({ item_list_id, item_list_name, products });
  }, [products]);
  const remarks = ['redemption.remark1', 'redemption.remark2'].map((key) => I18n.t(key)).filter(Boolean);
  return (
    <BottomSheetScrollView contentContainerStyle={styles.sheet}>
      <Text role="heading" style={styles.title}>
        {I18n.t('redemption.bottomSheet.title')}
      </Text>
      <DeliveryBand products={products} isExpressDelivery={isExpressDelivery} />
      {products.map((product, index) => (
        <GoodsCard
          key={product.code}
          data={product}
          itemIndex={index}
          horizontal
          redemptionItem={product}
          isExpressDelivery={isExpressDelivery}
          itemListData={list}
          uxcamEventLabel="redemption_bottom_sheet"
          onOpen={goToPdpCallBack}
          containerStyle={styles.card}
        />
      ))}
      <View style={styles.remarks}>
        {remarks.map((remark, index) => (
          <Text key={remark} style={styles.remark}>{`${index + 1}. ${remark}`}</Text>
        ))}
      </View>
    </BottomSheetScrollView>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 10, paddingHorizontal: 10 },
  title: { ...font('Roboto-Bold'), fontSize: 18, textAlign: 'center', color: '#3E3E3E' },
  band: { ...font('Roboto-Regular'), padding: 12, fontSize: 14, lineHeight: 20, borderRadius: 12, overflow: 'hidden' },
  calm: { color: 'white', backgroundColor: '#3F5AB5' },
  warning: { color: '#B85800', backgroundColor: '#FFFAE6' },
  bold: font('Roboto-Bold'),
  card: { borderWidth: 1, borderColor: '#F1F1F1' },
  remarks: { minHeight: 88, gap: 4 },
  remark: { ...font('Roboto-Regular'), fontSize: 12, lineHeight: 17, color: '#737373' },
});
