import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import AddressItem from '@/components/delivery/AddressItem';
import { AddressLoadStatus } from '@/components/delivery/AddressLoadStatus';
import { useAddressBanner } from '@/components/delivery/useAddressBanner';
import { ShopHeader } from '@/components/header/ShopHeader';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { Image } from '@/components/kit/image';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { askForConfirmation } from '@/components/popup/alerts';
import { palette, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { centeredColumn } from '@/components/theme/windowLayout';
import { MessageBanner } from '@/forms/fields/MessageBanner';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { UXCam } from '@/platform/sdk/uxcam';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';

const noAddresses: readonly never[] = [];

const AddBtn = ({ color, isClickFromCheckOutPage }: { color: string; isClickFromCheckOutPage?: boolean }) => (
  <CustomTouchableOpacity
    {...testID(TestIds.btnPdpMyCart)}
    accessibilityLabel={I18n.t('checkout$.addNewAddress')}
    visibleSize={24}
    onPress={() =>
      NavigationService.push('AddressAdd', {
        isBilling: false,
        emptyAddress: true,
        isClickFromCheckOutPage,
        comeFrom: 'addAddress',
      })
    }
  >
    <Image source={Images.plusIcon} color={color} style={styles.add} />
  </CustomTouchableOpacity>
);

async function confirmDelete(id: string, isExpress: boolean) {
  const question = {
    content: I18n.t('myAddress.deleteAddress'),
    okText: I18n.t('confirm'),
    cancelText: I18n.t('cancel'),
  };
  if (!(await askForConfirmation(question))) return;
  AppStore.dispatch(AccountActions.removeAddress({ id }));
  UxcamEvents.deleteAddressEvent(isExpress);
}

/** The addresses that the member has saved. */
export default function AddressBook() {
  const { params = {} } = useRoute<RouteProp<RouteParams, 'AddressBook'>>();
  const { isBilling = false, comeFrom, isClickFromCheckOutPage } = params;
  const isExpress = useIsExpress();
  const addresses = useSelector(({ account }: RootState) => account.addressList ?? noAddresses);
  const isKnown = useSelector(({ account }: RootState) => Boolean(account.addressList));
  const banner = useAddressBanner('AddressBook');
  const list = useRef<FlatList>(null);

  useEffect(() => {
    AppStore.dispatch(AccountActions.getAddressList());
    FAEventLogger.sendScreenViewEvent(
      { screen_class: 'my account', screen_name: 'my account_address book', content_group: 'my account' },
      false,
    );
  }, []);

  return (
    <View style={styles.page}>
      <ShopHeader
        title={I18n.t('myAccount.addressBook')}
        right={
          <AddBtn color={isExpress ? palette.text : palette.onDark} isClickFromCheckOutPage={isClickFromCheckOutPage} />
        }
      />
      <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.content}>
        <FlatList
          ref={list}
          role="radiogroup"
          data={addresses}
          keyExtractor={({ id = '' }) => id}
          ListHeaderComponent={
            banner.isShown ? <MessageBanner mode="infoMode" onClose={banner.close} style={styles.banner} /> : undefined
          }
          ListEmptyComponent={
            isKnown ? (
              <View style={styles.empty}>
                <Image source={Images.addressBookIcon} style={styles.picture} />
                <Text style={styles.none}>{I18n.t('myAddress.noAddress')}</Text>
              </View>
            ) : (
              <AddressLoadStatus />
            )
          }
          renderItem={({ item }) => (
            <ShadowCard elevation={6} opacity={0.12} style={styles.card}>
              <AddressItem
                data={item}
                editMode
                isBilling={isBilling}
                comeFrom={comeFrom}
                deleteItem={() => confirmDelete(item.id ?? '', isExpress)}
                autoSelectDefaultAddress={() => list.current?.scrollToOffset({ offset: 0, animated: true })}
              />
            </ShadowCard>
          )}
          contentContainerStyle={styles.list}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  content: { flex: 1, backgroundColor: palette.page },
  list: { ...centeredColumn, flexGrow: 1, gap: 12, padding: 16 },
  banner: { marginBottom: 4 },
  card: { marginBottom: 0 },
  add: { width: 24, height: 24 },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20 },
  none: { ...textStyles.body, textAlign: 'center' },
  picture: { width: 154, height: 105 },
});
