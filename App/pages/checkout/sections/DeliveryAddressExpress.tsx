import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { TimeSlot } from '@/services/cart/records';
import { cartAddress } from '@/store/cart/selectors';
import { TitleBar } from '../TitleBar';
import { AddAddressButton, AddressWithBanner } from './DeliveryAddress';
import { AddressSkeleton } from './PickUpParts';
import { SectionIcon } from './SectionIcon';

interface Props {
  isClickFromCheckOutPage?: boolean;
  onSelectTimeSlot?: (slot: TimeSlot) => void;
  /** Called when the shopper has chosen another address. */
  changeExpressAddress?: () => void;
  isLoading?: boolean;
  loading?: boolean;
}

export function DeliveryAddressExpress({
  isClickFromCheckOutPage = false,
  onSelectTimeSlot,
  changeExpressAddress,
  isLoading = false,
  loading = false,
}: Props) {
  const navigation = useAppNavigation();
  const address = useSelector(cartAddress);
  const renderBody = () => {
    if (isLoading) return <AddressSkeleton />;
    if (address) return <AddressWithBanner address={address} />;
    // With this `comeFrom`, the new address is also saved in the cart.
    const addAddress = () =>
      navigation.singlePush('AddressAdd', { isBilling: false, emptyAddress: true, comeFrom: 'Checkout' });
    return loading ? null : <AddAddressButton id="viewAddressInfo" onPress={addAddress} />;
  };
  return (
    <View>
      <TitleBar
        icon={<SectionIcon name="expressDeliveryIcon" />}
        title={I18n.t('express.deliveryTitle')}
        color={palette.text}
        link={I18n.t('cart$.change')}
        isLoading={isLoading}
        loading={loading}
        onPress={() =>
          navigation.navigate('SelectAddress', {
            isBilling: false,
            comeFrom: 'Checkout',
            isClickFromCheckOutPage,
            onSelectTimeSlot,
            isExpressDelivery: true,
            changeExpressAddress: () => changeExpressAddress?.(),
          })
        }
      />
      {renderBody()}
    </View>
  );
}
