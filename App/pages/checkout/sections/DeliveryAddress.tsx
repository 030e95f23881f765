import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { useSelector } from 'react-redux';
import AddressItem from '@/components/delivery/AddressItem';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Shimmer } from '@/components/loading/Shimmer';
import { palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { MessageBanner } from '@/forms/fields/MessageBanner';
import { I18n } from '@/i18n';
import type { CartAddress, TimeSlot } from '@/services/cart/records';
import { cartAddress } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { TitleBar } from '../TitleBar';
import { SectionIcon } from './SectionIcon';

/** Placeholder with the height of the address. */
export const DeliveryAddressSkeleton = ({ style, ...view }: ViewProps) => (
  <View aria-hidden {...view} style={[styles.skeleton, style]}>
    <View style={styles.ends}>
      <Shimmer width="45%" height={15} />
      <Shimmer width="15%" height={15} />
    </View>
    <Shimmer width="70%" height={15} />
    <Shimmer width="45%" height={15} />
  </View>
);

export const AddAddressButton = ({ id, onPress }: { id: keyof typeof TestIds; onPress: () => void }) => (
  <Touchable {...testID(id)} onPress={onPress} style={styles.add}>
    <Text style={styles.addText}>{I18n.t('checkout$.addNewDeliveryAddress')}</Text>
  </Touchable>
);

/** The address, with a banner if the shopper has to check it. */
export function AddressWithBanner({ address }: { address: CartAddress }) {
  const navigation = useAppNavigation();
  const isSmart = useSelector(({ base }: RootState) => Boolean(base.buConfig?.ADDRESS?.SMART_ADDRESS_ENABLED));
  return (
    <>
      {isSmart && address.addressSource === 'K7_AUTO_CONVERT_UNCONFIRMED' && (
        <MessageBanner
          mode="mixMode"
          onClick={() =>
            navigation.navigate('AddressAdd', {
              type: 'edit',
              addressData: address,
              comeFrom: 'Checkout',
              updateRequired: true,
              isBilling: false,
            })
          }
        />
      )}
      <AddressItem data={address} showEdit={false} addressStyle={styles.lines} style={styles.address} />
    </>
  );
}

interface Props {
  isClickFromCheckOutPage?: boolean;
  onSelectTimeSlot?: (slot: TimeSlot) => void;
  isLoading?: boolean;
}

/** The address of a home delivery. */
export function DeliveryAddress({ isClickFromCheckOutPage = false, onSelectTimeSlot, isLoading }: Props) {
  const navigation = useAppNavigation();
  const address = useSelector(cartAddress);
  const isWaiting = useSelector(({ cart }: RootState) =>
    Boolean(cart.loadingApi || cart.loadCheckoutApi || !cart.currentCart.code),
  );
  const addressParams = { isBilling: false, comeFrom: 'Checkout', isClickFromCheckOutPage, onSelectTimeSlot };

  const renderBody = () => {
    if (address) return <AddressWithBanner address={address} />;
    if (isWaiting) return <DeliveryAddressSkeleton />;
    return (
      <AddAddressButton
        id="checkoutButtonAddNewDeliveryAddress"
        onPress={() => navigation.singlePush('AddressAdd', { ...addressParams, emptyAddress: true })}
      />
    );
  };
  return (
    <View {...testID(TestIds.viewCheckOutDeliveryAddress)}>
      {!FeatureFlags.enableCCSLayout() && (
        <TitleBar
          icon={<SectionIcon name="deliveryCarBlue" />}
          title={I18n.t('hd')}
          link={I18n.t('cart$.change')}
          linkTestID="checkoutButtonChangeDeliveryAddress"
          isLoading={isLoading}
          onPress={() => navigation.navigate('AddressBook', addressParams)}
        />
      )}
      {renderBody()}
    </View>
  );
}

const styles = StyleSheet.create({
  skeleton: { gap: 8, minHeight: 106, paddingBottom: 12, backgroundColor: palette.card },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  add: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 12,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: palette.brand,
    borderRadius: 8,
  },
  address: { padding: 0, paddingBottom: 12 },
  lines: { ...textStyles.subheading, color: palette.brand },
  addText: textStyles.link,
});
