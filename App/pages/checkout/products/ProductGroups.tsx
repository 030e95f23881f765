import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import { getDeliveriesGroup, type DeliveryGroup } from '@/utils/cart/deliveryGroups';
import { mediaUrl } from '@/utils/cart/products';
import { formatDeliveryTimeslot, getDateByDays } from '@/utils/dates/DeliveryDateFormat';
import { TestIds, testID } from '@/utils/testIds';
import { DaziZirorDes } from '../sections/DaziZirorDes';
import { DeliveryDirect } from '../sections/DeliveryDirect';
import { DeliveryUnClickable } from '../sections/DeliveryUnClickable';
import { TitleBar } from '../TitleBar';
import { CheckoutProductList } from './CheckoutProductList';

/** When a supplier delivers its products. */
function SupplierDelivery({ group }: { group: DeliveryGroup }) {
  const { rozoravoStoreCode = [], estimatedDeliveryDay } =
    useSelector(({ base }: RootState) => base.flagshipStoreConfig) ?? {};
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const expected = estimatedDeliveryDay
    ? formatDeliveryTimeslot({ startDate: getDateByDays(null, Number(estimatedDeliveryDay)) }, lang, false, 'express')
    : undefined;
  // The shop's own vouchers are not delivered, so their group has no supplier in its title.
  const isSupplied = Boolean(group.name);
  const title = isSupplied
    ? I18n.t('checkout$.deliveryBy', { n: group.name })
    : I18n.t('checkout$.virtualProductDelivery');
  const isFlagship = group.code !== '' && rozoravoStoreCode.includes(group.code);
  if (isFlagship && expected)
    return (
      <DeliveryUnClickable
        title={title}
        cardViewTitle={I18n.t('checkout$.earliestDelivery')}
        cardViewMsg={expected}
        groupItem={group}
      />
    );
  const [fastest] = group.entries.flatMap(({ product }) => product?.fastestDeliveryDate ?? []).toSorted();
  return (
    <DeliveryUnClickable
      title={title}
      cardViewMsg={I18n.t(isSupplied ? 'checkout$.contactSupplier' : 'checkout$.virtualProductTime')}
      fastestDeliveryDate={isSupplied ? fastest : undefined}
      flagshipStoreEarliestDelivery={isSupplied ? expected : undefined}
      groupItem={group}
    />
  );
}

const SupplierLogo = ({ url }: { url: string }) => (
  <Image source={{ uri: mediaUrl(url) }} resizeMode="contain" style={styles.supplier} />
);

interface Props {
  shouldApplyCCSLayout?: boolean;
  /** Shows when each group is delivered. If false, the order is collected. */
  isDelivered: boolean;
  /** Timeslot selector, shown below the shop's own products. */
  timeslot?: ReactNode;
}

/** The products, grouped by who delivers them. */
export function ProductGroups({ isDelivered, timeslot, shouldApplyCCSLayout }: Props) {
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const renderRemarks = ({ name }: DeliveryGroup) => (
    <DeliveryDirect content={I18n.t('checkout$.contactForDelivery').replace('%{supplierName}', () => name)} />
  );

  const renderGroup = (group: DeliveryGroup) => {
    const { name, supplierIcon, isSDD = false, isVP = false, isFA, entries } = group;
    const itemCount = entries.reduce((sum, { purchasedQuantity = 0 }) => sum + purchasedQuantity, 0);
    const list = {
      goodsList: entries,
      count: isFA ? entries.reduce((sum, { donationQuantity = 0 }) => sum + donationQuantity, 0) : itemCount,
      isFA,
      shouldApplyCCSLayout,
    };
    const pickUp = !isDelivered && (
      <Text role="heading" {...testID(TestIds.txtDeliveryTitle)} style={styles.pickUp}>
        {I18n.t('checkout$.pickUp')}
      </Text>
    );
    const logo = supplierIcon?.url && <SupplierLogo url={supplierIcon.url} />;
    if (isFA)
      return (
        <>
          <CheckoutProductList {...list} icon={pickUp} title={pickUp ? '' : I18n.t('goodsDetail.donateToDaziZiror')} />
          <DaziZirorDes />
        </>
      );
    if (isVP) {
      const title = isSDD ? I18n.t('cart$.eVoucherBy', { n: name }) : I18n.t('cart$.eVoucherCashleafPoints');
      return (
        <>
          <CheckoutProductList
            {...list}
            icon={logo}
            title={logo ? '' : `${title} `}
            postIcon={!isSDD && <Image source={Images.larchmartDarkLogo} style={styles.logo} />}
          />
          <SupplierDelivery group={group} />
        </>
      );
    }
    if (isSDD)
      return (
        <>
          <CheckoutProductList {...list} icon={logo} title={logo ? '' : name} />
          {isDelivered && shouldApplyCCSLayout && <SupplierDelivery group={group} />}
          {isDelivered && renderRemarks(group)}
          {isDelivered && !shouldApplyCCSLayout && <SupplierDelivery group={group} />}
        </>
      );
    return (
      <>
        <CheckoutProductList
          {...list}
          icon={pickUp || <Image source={Images.larchmartDarkLogo} style={styles.logo} />}
          title={pickUp ? '' : I18n.t('delivery.larchMart')}
        />
        {isDelivered && timeslot}
      </>
    );
  };
  if (!cart.entries)
    return (
      <View aria-hidden style={[styles.group, styles.waiting]}>
        <TitleBar isLoading link=" " />
        <CheckoutProductList />
      </View>
    );
  return getDeliveriesGroup(cart).map((group, index) => (
    <View
      key={`${group.name}-${group.isVP}`}
      {...testID(TestIds.viewProductSection)}
      style={(isDelivered || index > 0) && styles.group}
    >
      {renderGroup(group)}
    </View>
  ));
}

const styles = StyleSheet.create({
  group: { borderTopWidth: 1, borderColor: palette.line },
  /** The same height as the shop's own products with their timeslot. */
  waiting: { height: 227 },
  logo: { width: 24, height: 24 },
  supplier: { width: 106, height: 24 },
  pickUp: textStyles.heading,
});
