import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { productEvents } from '@/analytics/events/productEvents';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Image } from '@/components/kit/image';
import { RedemptionItemList, type RedemptionItemListProps } from '@/components/promotions/RedemptionItemList';
import { font, palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Product } from '@/services/product/records';
import AddToCartSourceLabels from '@/utils/cart/AddToCartSourceLabels';
import { getProductName } from '@/utils/cart/products';

interface Props extends Pick<
  RedemptionItemListProps,
  'navigation' | 'isAllNotSupportDelivery' | 'goToBrandPageCallBack'
> {
  redemptionList?: { products?: readonly Product[] };
  isAllSupportDeliveryArray: readonly { isSupport: boolean }[];
  goToPdpCallBack: (product: Product) => void;
}

const list = FAEventLogger.getGeneralItemListData('promotionRedemptionPopup');
const uxcamEventLabel = AddToCartSourceLabels.REDEMPTION_BOTTOM_SHEET;
const noProducts: readonly Product[] = [];

/** Renders a text with bold parts, such as "The <b>important</b> part". */
const BoldText = ({ text }: { text: string }) =>
  text.split(/(?=<b>)|<\/b>/).map((piece, index) => (
    <Text key={index} style={piece.startsWith('<b>') && styles.bold}>
      {piece.replace('<b>', '')}
    </Text>
  ));

/** Says whether the products are available with the cart's delivery method. */
function DeliveryBand({ isAllSupportDeliveryArray: all, isAllNotSupportDelivery }: Omit<Props, 'goToPdpCallBack'>) {
  if (all.every(({ isSupport }) => isSupport))
    return (
      <View style={[styles.band, styles.calm]}>
        <Image source={Images.redeemDazAzu} style={styles.icon} />
        <Text style={[styles.message, styles.white]}>{I18n.t('redemption.reminder')}</Text>
      </View>
    );
  const isNone = isAllNotSupportDelivery || !all.some(({ isSupport }) => isSupport);
  return (
    <View style={[styles.band, styles.warning]}>
      <Text style={styles.message}>
        <BoldText text={I18n.t(isNone ? 'redemption.SwitchtoHDWarning' : 'redemption.someProductNoCC')} />
      </Text>
    </View>
  );
}

/** Products that are sold at a special price together with those of a listing. */
export default function RedemptionBottomSheet({ redemptionList, goToPdpCallBack, ...row }: Props) {
  const products = redemptionList?.products ?? noProducts;
  useEffect(() => {
    const { item_list_id, item_list_name } = list;
    FAEventLogger.sendGeneralViewItemListEventLog({ item_list_id, item_list_name, products });
  }, [products]);
  const openProduct = (product: Product, index: number) => {
    productEvents().didSelectProducts(product, list, { index });
    UxcamEvents.viewProductEvent({ productName: getProductName(product) }, uxcamEventLabel);
    goToPdpCallBack(product);
  };
  const remarks = [I18n.t('redemption.remark1'), I18n.t('redemption.remark2')];
  return (
    <BottomSheetScrollView contentContainerStyle={styles.sheet}>
      <Text role="heading" style={styles.title}>
        {I18n.t('redemption.bottomSheet.title')}
      </Text>
      <DeliveryBand {...row} />
      {products.map((product, index) => (
        <RedemptionItemList
          key={product.code}
          {...row}
          redemptionItem={product}
          index={index}
          itemListData={list}
          uxcamEventLabel={uxcamEventLabel}
          goToPdpCallBack={() => openProduct(product, index)}
        />
      ))}
      <View style={styles.remarks}>
        {remarks.map(
          (remark, index) => !!remark && <Text key={index} style={styles.remark}>{`${index + 1}. ${remark}`}</Text>,
        )}
      </View>
    </BottomSheetScrollView>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 10, paddingHorizontal: 10 },
  title: { ...textStyles.heading, textAlign: 'center' },
  band: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 12, borderRadius: 12 },
  calm: { backgroundColor: palette.brand },
  warning: { backgroundColor: featureColors.listing.warning },
  icon: { width: 24, height: 24 },
  // A lighter orange is not legible on yellow.
  message: { ...textStyles.body, flexShrink: 1, color: palette.warning },
  white: { color: palette.onDark },
  bold: font('Roboto-Bold'),
  remarks: { minHeight: 88, gap: 4 },
  remark: textStyles.caption,
});
