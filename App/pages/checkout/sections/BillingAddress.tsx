import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import AddressItem from '@/components/delivery/AddressItem';
import { Division } from '@/components/kit/Lines';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { TitleBar } from '../TitleBar';
import { SectionIcon } from './SectionIcon';

/** The billing address, with a link to change it. */
export function BillingAddress() {
  const navigation = useAppNavigation();
  const address = useSelector(({ cart }: RootState) => cart.currentCart.paymentAddress);
  if (!address) return null;
  return (
    <>
      <View {...testID(TestIds.viewBillingAddress)}>
        <TitleBar
          icon={<SectionIcon name="addressBookGray" />}
          title={I18n.t('checkout$.billingAddress')}
          color={palette.text}
          link={I18n.t('edit')}
          onPress={() =>
            navigation.singlePush('AddressSelect', { isBilling: true, lastSelected: address, isCheckout: true })
          }
        />
        <AddressItem data={address} showEdit={false} style={styles.address} />
      </View>
      <Division />
    </>
  );
}

const styles = StyleSheet.create({ address: { padding: 0, paddingBottom: 12 } });
