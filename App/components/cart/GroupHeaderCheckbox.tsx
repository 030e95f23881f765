import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { handleDeeplinkJump } from '@/navigation/links/DeepLinkRouter';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { CartProduct, DateSlot } from '@/services/cart/records';
import type { RootState } from '@/store/reducers';
import { findFlagshipStoreFastDeliveryTime, matchSupplierCode, type DeliveryGroup } from '@/utils/cart/deliveryGroups';
import { isCC } from '@/utils/cart/modes';
import { getShortshipItemTotal } from '@/utils/cart/orders';
import { mediaUrl } from '@/utils/cart/products';
import { isTimeslotAvailable } from '@/utils/cart/timeslots';
import { formatDeliveryTimeslot, getDateByDays } from '@/utils/dates/DeliveryDateFormat';
import { TestIds, testID } from '@/utils/testIds';
import { DeliveryHeaderPopover } from './DeliveryHeaderPopover';
import { QuestionBtn } from './QuestionBtn';

interface Props {
  group: Partial<DeliveryGroup>;
  timeslot?: readonly DateSlot[] | null;
  /** Codes of the suppliers with a flagship store, and how many days they need to deliver. */
  flagshipStoreConfig?: { rozoravoStoreCode?: string | readonly string[]; estimatedDeliveryDay?: number | string };
  loadingApi?: boolean;
  loading?: boolean;
  /** Replaces the earliest delivery time of the shop's own goods. */
  children?: ReactNode;
  /** Some items of the order were not delivered. */
  haveShopshippedItem?: boolean;
  setHeaderHeight?: (height: number) => void;
  style?: StyleProp<ViewStyle>;
}

const dayOf = (startDate: string | number | Date, lang?: string) =>
  formatDeliveryTimeslot({ startDate }, lang, false, 'express');

/** Opens the supplier's store by its URL on the website. */
function openStore({ flagshipStore, flagshipStores }: CartProduct, isFlagship: boolean, lang?: string) {
  const path = isFlagship ? '/lf/rozoravo' : (flagshipStore?.webUrl ?? flagshipStores?.[0]?.webUrl);
  const language = lang?.toUpperCase() === 'ZT' ? 'zh-hk' : 'en';
  if (path) handleDeeplinkJump(`${EnvConfig.WEBSITE_K7_URL}/${language}${path}`);
}

/** The earliest delivery time of the shop, a flagship store or a supplier, as a text. Falsy if there is none. */
function useTimes({ group, timeslot, flagshipStoreConfig, children }: Props) {
  const { code = '', isSDD, isVP } = group;
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const isCollected = useSelector(({ cart }: RootState) => isCC(cart.currentCart));
  const supplierDate = useSelector(({ cart: { currentCart } }: RootState) =>
    code && matchSupplierCode(currentCart, code) ? findFlagshipStoreFastDeliveryTime(currentCart, code) : undefined,
  );
  const { rozoravoStoreCode = [], estimatedDeliveryDay } = flagshipStoreConfig ?? {};
  const isFlagship = code !== '' && rozoravoStoreCode.includes(code);
  const earliest = !isSDD && !isVP && timeslot?.flatMap(({ value }) => value?.slots ?? []).find(isTimeslotAvailable);
  // In carts with delivery times, the list is empty if all products come from suppliers.
  const expected = isFlagship && (children !== undefined || !!timeslot?.length) && estimatedDeliveryDay;
  const ownLabel = I18n.t(isCollected ? 'cart$.earliestPickUpDelivery' : 'cart$.earliestDelivery');
  const flagshipLabel = I18n.t(
    isCollected ? 'cart$.flagshipStoreEarliestDelivery' : 'cart$.flagshipStoreEarliestPickUpDelivery',
  );
  return {
    lang,
    isFlagship,
    // Until the timeslots have loaded, a blank line keeps the products below in their place.
    own: timeslot === null && !isVP ? ' ' : earliest && `${ownLabel} ${formatDeliveryTimeslot(earliest, lang)}`,
    flagship: expected && `${flagshipLabel} ${dayOf(getDateByDays(null, Number(expected)), lang)}`,
    supplier: !isFlagship && supplierDate && `${I18n.t('dizederorado.earliestDelivery')} ${dayOf(supplierDate, lang)}`,
  };
}

interface DelivererProps extends Pick<Props, 'group' | 'children'> {
  times: ReturnType<typeof useTimes>;
}

function Deliverer({ group, times, children }: DelivererProps) {
  const { name = '', supplierIcon, isSDD, isVP, isFA, entries } = group;
  if (isFA)
    return (
      <View style={styles.line}>
        <Image source={Images.daziZiror} style={styles.logo} />
        <Text style={styles.supplier}>{I18n.t('goodsDetail.donateToDaziZiror')}</Text>
      </View>
    );
  if (!isSDD)
    return (
      <>
        <View style={styles.line}>
          <Image source={Images.larchmartDarkLogo} style={styles.logo} />
          <Text style={styles.supplier}>{I18n.t(isVP ? 'cart$.eVoucherCashleafPoints' : 'delivery.larchMart')}</Text>
        </View>
        {children ?? (!!times.own && <Text style={styles.time}>{times.own}</Text>)}
      </>
    );
  return (
    <>
      {supplierIcon?.url ? (
        <Touchable
          accessibilityLabel={name}
          onPress={() => openStore(entries?.[0]?.product ?? {}, times.isFlagship, times.lang)}
        >
          <Image source={{ uri: mediaUrl(supplierIcon.url) }} resizeMode="contain" style={styles.supplierLogo} />
        </Touchable>
      ) : (
        <Text style={styles.supplier}>
          {isVP ? I18n.t('cart$.eVoucherBy', { n: name }) : `${I18n.t('cart$.deliverBy')} ${name}`}
        </Text>
      )}
      {!!times.flagship && <Text style={styles.time}>{times.flagship}</Text>}
    </>
  );
}

const ShortshipAlert = ({ group }: Pick<Props, 'group'>) => (
  <View style={styles.alert}>
    <Image source={Images.shortshipWarning} style={styles.warning} />
    <Text style={styles.alertText}>{I18n.t('order.orderAdjustedText', { n: getShortshipItemTotal(group) })}</Text>
  </View>
);

/** Shows who delivers a part of the cart, and when: the shop, a supplier, or the food bank for donations. */
export function GroupHeaderCheckbox(props: Props) {
  const { group, loadingApi, loading, haveShopshippedItem, children, setHeaderHeight, style } = props;
  const isLoading = loadingApi || loading;
  const { name = '', supplierRemark, isSDD, isVP, isFA } = group;
  const times = useTimes(props);
  const { width } = useWindowDimensions();
  const [isTipOpen, setIsTipOpen] = useState(false);
  // Re-renders once the shop's messages have loaded, which `MessageCatalog` reads.
  useSelector(({ base }: RootState) => base.appMsg);
  const isVoucher = isVP === true && !isFA;
  const isTimed = children !== undefined;
  const voucherNote = () => {
    if (isTimed && isSDD) return `${name} ${I18n.t('cart$.vp_contact_you')}`;
    return MessageCatalog.getMessage(isSDD ? 'cart_vp_delivery_note' : 'cart_lmtvp_delivery_note');
  };
  return (
    <View
      {...testID(TestIds.viewDeliveryEarliestTime)}
      onLayout={({ nativeEvent }) => setHeaderHeight?.(nativeEvent.layout.height)}
      style={[styles.group, style]}
    >
      <View style={styles.head}>
        <View style={styles.main}>
          {isLoading ? (
            <View style={styles.placeholder} />
          ) : (
            <Deliverer group={group} times={times}>
              {isVP ? undefined : children}
            </Deliverer>
          )}
        </View>
        {isVoucher && (isSDD || isTimed) && <QuestionBtn subject={name} onPress={() => setIsTipOpen(!isTipOpen)} />}
        {isFA && <Text style={styles.donation}>{I18n.t('cart$.donation')}</Text>}
      </View>
      {isFA && !isLoading && <Text style={styles.note}>{I18n.t('cart$.daziZirorDescription')}</Text>}
      {isVoucher && <Text style={styles.note}>{voucherNote()}</Text>}
      {!!supplierRemark && <Text style={styles.note}>{supplierRemark}</Text>}
      {!!times.supplier && <Text style={styles.time}>{times.supplier}</Text>}
      {haveShopshippedItem && <ShortshipAlert group={group} />}
      {isVoucher && (
        <View style={[styles.tip, { maxWidth: width - 60 }]}>
          <DeliveryHeaderPopover visible={isTipOpen} vpText={MessageCatalog.getMessage('cart_vp_tooltips')} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { zIndex: 1, marginBottom: 10 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  main: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  logo: { width: 36, height: 36 },
  supplierLogo: { width: 132, height: 32 },
  supplier: { ...textStyles.subheading, flexShrink: 1, color: palette.brand },
  time: { ...textStyles.caption, marginTop: 2 },
  note: textStyles.caption,
  donation: { ...textStyles.label, color: featureColors.cart.freeDelivery },
  placeholder: { height: 23, borderRadius: 8, backgroundColor: palette.fill },
  alert: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: 8,
    padding: 8,
    borderRadius: 6,
    backgroundColor: palette.brandTint,
  },
  warning: { width: 24, height: 24 },
  alertText: { ...textStyles.caption, flex: 1, color: palette.text },
  tip: { position: 'absolute', top: 34, right: 0 },
});
