/*
 * Splits the lines of an order by who delivers them and draws a card for each part. `deliveriesOf`
 * makes the split; the cards here only add what differs between the parts. The shop's own card is
 * the fullest, with time, place and progress, while supplier cards give the method, the address
 * and a notice, and voucher and donation cards a short note. Each card ends with, or contains, a
 * strip of just its own products.
 */
import { StyleSheet, Text, View, type HostInstance } from 'react-native';
import { useSelector } from 'react-redux';
import { Card } from '@/components/kit/Card';
import { Image } from '@/components/kit/image';
import { LabelledValue } from '@/components/orders/LabelledValue';
import { PickupPlace } from '@/components/orders/PickupPlace';
import { useDeliveryTime } from '@/components/orders/useDeliveryTime';
import { palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { UXCam } from '@/platform/sdk/uxcam';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { Order } from '@/services/orders/records';
import type { RootState } from '@/store/reducers';
import { getAddressDisplay } from '@/utils/cart/addresses';
import { isCC, isExpressMode } from '@/utils/cart/modes';
import { getShortshipItemTotal } from '@/utils/cart/orders';
import { StoreDisplayHelpers } from '@/utils/delivery/StoreDisplayHelpers';
import { ProperStatus } from '@/utils/orders/OrderStatusModel';
import { TestIds, testID } from '@/utils/testIds';
import { deliveriesOf } from './deliveries';
import { DeliveryTracking } from './DeliveryTracking';
import { DownloadVoucherBtn } from './DownloadVoucherBtn';
import { OrderProductStrip } from './OrderProductStrip';
import { OrderProgress } from './OrderProgress';

/**
 * The inner cards extend this with their own `goods`. They read address, mode and status from the
 * whole order but must list only the goods they are given, or products would appear in several
 * cards.
 */
interface Props {
  order: Order;
}

/**
 * Gives an empty string when the order has no address, so the labelled row is still drawn, without
 * a value.
 */
const addressOf = ({ deliveryAddress }: Order) => (deliveryAddress ? getAddressDisplay(deliveryAddress) : '');
/** Hides the view's content in session recordings. */
const hideFromRecording = (view: HostInstance | null) => UXCam.occludeSensitiveView(view);

/** The products that the shop itself delivers, or keeps ready for pick-up. */
function ShopDelivery({ order, goods }: Props & { goods: Order['entries'] }) {
  const time = useDeliveryTime(order);
  // The comparison with true also covers a configuration that has not loaded or lacks the setting:
  // the card then shows `OrderProgress` and changes to the tracking once the setting is true.
  const isTracked = useSelector(({ base }: RootState) => base.buConfig?.ORDER?.DOMS_ENABLE === true);
  // Decides several things together: the method, the label of the date, and whether the place is a
  // pick-up shop with its hours or the delivery address. Keep these on the same test so that the
  // card doesn't mix the two kinds.
  const isCollected = isCC(order);
  const { pickupStore } = order;
  // Worked out for home deliveries too, where there may be no pick-up shop, but used only in the
  // pick-up branch. An empty result leaves the line out.
  const hours = StoreDisplayHelpers.getOpenHourDisplay(pickupStore?.openingHours);
  // Taken from the whole order, not from `goods`. The notice is drawn only above 0.
  const missingQuantity = getShortshipItemTotal(order);
  const describeDelivery = () => {
    // Pick-up is tested before express, so an order that is both is described as a pick-up.
    if (isCollected) return { icon: Images.clickAndCollect, text: I18n.t('order.ClickCollectExpress') };
    return isExpressMode(order)
      ? { icon: Images.expressDeliveryIcon, text: I18n.t('order.expressDelivery') }
      : { icon: Images.orderHomeDelivery, text: I18n.t('order.HomeDelivery') };
  };
  const { icon, text } = describeDelivery();
  // The ref callback covers the view with the date and the place. It is defined outside the
  // component and so stays the same function; an inline one would be called again after each
  // render.
  return (
    <Card icon={Images.larchmartDarkLogo} title={I18n.t('delivery.larchMart')}>
      <View ref={hideFromRecording} style={styles.facts}>
        <LabelledValue name={I18n.t('order.deliveryMethod')} icon={icon}>
          {text}
        </LabelledValue>
        <LabelledValue name={I18n.t(isCollected ? 'order.deliveryDateCnC' : 'order.deliveryDate')}>
          <Text style={styles.value}>{time}</Text>
        </LabelledValue>
        {isCollected ? (
          <LabelledValue name={I18n.t('order.pickupStore')}>
            {pickupStore && (
              <View style={styles.store}>
                <PickupPlace store={pickupStore} mapId={TestIds.btnOrderComponentsDeliverysupplyTouchableOpacity1} />
                {!!hours && <Text style={styles.note}>{hours}</Text>}
              </View>
            )}
          </LabelledValue>
        ) : (
          <LabelledValue name={I18n.t('order.deliveryAddress')}>{addressOf(order)}</LabelledValue>
        )}
      </View>
      {isTracked ? <DeliveryTracking order={order} /> : <OrderProgress order={order} />}
      <View style={styles.rule} />
      <OrderProductStrip name={I18n.t('delivery.larchMart')} goodList={goods} />
      {FeatureFlags.isEnableProductImageAlertMessage() && (
        <Text style={styles.note}>{I18n.t('order.productListImageAlertMessage')}</Text>
      )}
      {missingQuantity > 0 && (
        <Text style={styles.missing}>{I18n.t('order.shortshipLabel', { n: missingQuantity })}</Text>
      )}
    </Card>
  );
}

/** The products that a supplier delivers. */
const SuppliedDelivery = ({ order, name, goods }: Props & { name: string; goods: Order['entries'] }) => (
  <Card title={name} titleID={TestIds.txtSupplierName}>
    <LabelledValue
      id={TestIds.viewOrderDeliveryMethod}
      name={I18n.t('order.deliveryMethod')}
      icon={isCC(order) ? Images.clickAndCollect : Images.sddDeliveryMethod}
    >
      {I18n.t('goodsDetail.supplierDirectDelivery')}
    </LabelledValue>
    <View ref={hideFromRecording}>
      <LabelledValue
        id={TestIds.viewOrderDeliveryhAddress}
        name={I18n.t(isCC(order) ? 'order.pickupStore' : 'order.deliveryAddress')}
      >
        {addressOf(order)}
      </LabelledValue>
    </View>
    {order.properStatus !== ProperStatus.Cancelled && (
      <View {...testID(TestIds.txtDeliveryNotice)} style={styles.notice}>
        <Image source={Images.information} style={styles.icon} />
        <Text style={styles.noticeText}>{I18n.t('goodsDetail.contactSupplier')}</Text>
      </View>
    )}
    <OrderProductStrip name={name} goodList={goods} />
  </Card>
);

/** The deliveries of an order, with a card for each. */
export function DeliverySupply(props: Props) {
  // The order is taken out for the split, while `props` is passed on whole to the shop's own card.
  const { order } = props;
  // Used twice below: as input to the split and as a condition of the donation card. While the
  // setting is off or not loaded, that card is not drawn, whatever the split returns.
  const hasMealBank = useSelector(({ base }: RootState) => base.buConfig?.MEAL_BANK?.IS_MEAL_BANK_ENABLED === true);
  // Re-renders when the shop's texts have loaded.
  useSelector(({ base }: RootState) => base.appMsg);
  const { own, supplied, loyaltyVouchers, vouchers, donated } = deliveriesOf(order, hasMealBank);
  // The order has one list of documents for all vouchers. Each voucher card passes the whole list
  // to its download button, together with the first product of its group.
  const documents = order.virtualProductPDFDataList?.entry;
  // The order of the cards is fixed here. Supplier and voucher cards use the name as their React
  // key, so a name may occur only once within each of the two lists; the same name in both is no
  // conflict, as they are separate arrays.
  return (
    <>
      {own.length > 0 && <ShopDelivery {...props} goods={own} />}
      {loyaltyVouchers.length > 0 && (
        <Card icon={Images.larchmartDarkLogo} title={I18n.t('cart$.eVoucher')}>
          <Text style={styles.note}>{MessageCatalog.getMessage('cart_lmtvp_delivery_note')}</Text>
          <OrderProductStrip name={I18n.t('cart$.eVoucher')} goodList={loyaltyVouchers} />
        </Card>
      )}
      {supplied.map(({ name, goods }) => (
        <SuppliedDelivery key={name} order={order} name={name} goods={goods} />
      ))}
      {vouchers.map(({ name, goods }) => (
        <Card key={name} title={I18n.t('cart$.eVoucherBy', { n: name })}>
          <Text style={styles.note}>{I18n.t('order.eVoucherDesp')}</Text>
          <DownloadVoucherBtn item={goods[0]} pdfList={documents} />
          <OrderProductStrip name={I18n.t('cart$.eVoucherBy', { n: name })} goodList={goods} />
        </Card>
      ))}
      {donated.length > 0 && hasMealBank && (
        <Card icon={Images.daziZiror} title={I18n.t('order.mealBank')}>
          <Text style={styles.note}>{I18n.t('cart$.daziZirorDescription')}</Text>
          <OrderProductStrip name={I18n.t('order.mealBank')} isFA goodList={donated} />
        </Card>
      )}
    </>
  );
}

/**
 * `noticeText` takes the width that the icon leaves, so a long notice wraps inside its frame
 * instead of running out of the row.
 */
const styles = StyleSheet.create({
  facts: { gap: 12 },
  value: { ...textStyles.label, flexShrink: 1 },
  store: { flexShrink: 1, gap: 4 },
  rule: { height: 1, backgroundColor: palette.line },
  note: textStyles.caption,
  missing: { ...textStyles.caption, color: palette.alert },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 8,
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 8,
  },
  icon: { width: 20, height: 20 },
  noticeText: { ...textStyles.caption, flex: 1 },
});
