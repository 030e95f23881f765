/*
 * Shows the member's addresses as radio buttons and makes the confirmed one the cart's billing or
 * delivery address. Opening the page requests the list, which then arrives through the store. In
 * the checkout the rows share one card; elsewhere each has its own, with an edit button. A press
 * on a row just remembers the pick, and confirmAddress acts on it: an unchanged choice goes back
 * at once, a billing address is saved and awaited here, and a delivery address goes through a cart
 * action that leads on to the timeslot page.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { AddressLoadStatus } from '@/components/delivery/AddressLoadStatus';
import { DefaultTag } from '@/components/delivery/DefaultTag';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n, isEnglish } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import { UXCam } from '@/platform/sdk/uxcam';
import type { CartAddress } from '@/services/cart/records';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import { showFailure } from '@/store/base/showFailure';
import CartActions from '@/store/cart/slice';
import { chooseTimeslot } from '@/store/delivery/chosenTimeslot';
import type { RootState } from '@/store/reducers';
import { formatPhoneNumber } from '@/utils/account/contacts';
import { getAddressDisplay } from '@/utils/cart/addresses';
import { TestIds, testID } from '@/utils/testIds';
import { saveBillingAddress } from './billing';

/** The most addresses that a member can keep. */
const MAX_ADDRESSES = 10;

/**
 * Drops missing and empty parts, so that no doubled separator remains: 'Flat 2', undefined and
 * 'Hill' joined by ', ' give "Flat 2, Hill".
 */
const joinParts = (parts: readonly (string | undefined)[], separator = ' ') => parts.filter(Boolean).join(separator);

/** An address as shown in the checkout's list. */
const asRow = (address: CartAddress, isInEnglish: boolean) => ({
  lines: getAddressDisplay(address, false, true, true),
  name: joinParts(isInEnglish ? [address.firstName, address.lastName] : [address.lastName, address.firstName]),
  phone: address.mobileNumber,
  isDefault: address.isDefaultShippingAddress,
});
/** An address as shown on its own card. */
function asCard(address: CartAddress, isInEnglish: boolean) {
  // The card reads other fields than the row does: mobilePhone and defaultAddress here,
  // mobileNumber and isDefaultShippingAddress in asRow. The two functions return the same shape,
  // so that the item can draw either.
  const { title, firstName, lastName, lmtLine1, lmtLine2, districtText, regionText } = address;
  // English runs from the smallest part to the largest, other languages the other way: lmtLine1
  // 'Flat 2', district 'Hill' and region 'North' give "Flat 2, Hill, North" or "North, Hill, Flat
  // 2".
  return {
    lines: joinParts(
      isInEnglish ? [lmtLine1, lmtLine2, districtText, regionText] : [regionText, districtText, lmtLine1, lmtLine2],
      ', ',
    ),
    name: joinParts(isInEnglish ? [title, lastName, firstName] : [firstName, lastName, title]),
    phone: address.mobilePhone,
    isDefault: address.defaultAddress,
  };
}

interface RowProps {
  address: CartAddress;
  isChosen: boolean;
  onPress: () => void;
  /** Shows the address on its own card, with a button to edit it. */
  edit?: () => void;
}

function AddressSelectItem({ address, isChosen, onPress, edit }: RowProps) {
  // Read from the store and not once at start, so that names and address lines change their order
  // along with the session's language.
  const isInEnglish = useSelector(({ base }: RootState) => isEnglish(base.session?.lang));
  // The presence of edit also decides which fields are read, and below whether the phone number
  // gets a line of its own.
  const { lines, name, phone, isDefault } = edit ? asCard(address, isInEnglish) : asRow(address, isInEnglish);
  // The edit button is a sibling of the radio button, not a child, so that pressing it does not
  // pick the address. Its label adds the person's name, since the visible word is the same on each
  // card.
  return (
    <View style={[styles.row, edit && styles.card]}>
      <Touchable
        {...testID(TestIds.viewCheckOutDeliveryAddress)}
        role="radio"
        aria-checked={isChosen}
        onPress={onPress}
        style={styles.choice}
      >
        <View style={styles.texts}>
          <Text style={styles.text}>{lines}</Text>
          <View style={styles.person}>
            <Text style={styles.name}>
              {name}
              {edit ? '\n' : ' '}
              {formatPhoneNumber(phone)}
            </Text>
            {isDefault && <DefaultTag />}
          </View>
        </View>
        <Image source={isChosen ? Images.tickSelected : Images.tickUnselected} style={styles.tick} />
      </Touchable>
      {edit && (
        <Touchable
          {...testID(TestIds.checkoutButtonAddressItemEdit)}
          accessibilityLabel={`${I18n.t('edit')}: ${name}`}
          visibleSize={20}
          onPress={edit}
          style={styles.edit}
        >
          <Text style={styles.link}>{I18n.t('edit')}</Text>
        </Touchable>
      )}
    </View>
  );
}

/** Lets the member choose the billing address or the delivery address. */
export default function AddressSelect() {
  const { isBilling = false, lastSelected, isCheckout } = useRoute<RouteProp<RouteParams, 'AddressSelect'>>().params;
  const navigation = useAppNavigation();
  const addresses = useSelector(({ account }: RootState) => account.addressList);
  // An unset list and an empty one differ: AddressLoadStatus shows while addresses is unset, but
  // not once an empty list has arrived.
  const list = addresses ?? [];
  const cartAddress = useSelector(({ cart }: RootState) =>
    isBilling ? cart.currentCart.paymentAddress : cart.currentCart.deliveryAddress,
  );
  // Stays undefined until a row is pressed, so that the initial address counts as chosen until
  // then.
  const [pickedAddress, setPickedAddress] = useState<CartAddress>();
  // A ref and not state, because a second press must see the change at once, before any new
  // render.
  const isSending = useRef(false);
  // Requests the list once per opening of the page. An effect may return nothing but a cleanup
  // function, hence the void.
  useEffect(() => void AppStore.dispatch(AccountActions.getAddressList()), []);

  // The list has the current version of an address, unless it was deleted on another phone; the cart has a copy from when
  // it was chosen.
  const initialAddress = lastSelected ?? cartAddress;
  const findCurrent = (address?: CartAddress | null) => list.find(({ id }) => id === address?.id);
  // Both candidates are looked up by ID, so an edited address is sent as it is now. If the pick
  // has vanished from the list, the choice falls back to the initial address; if that is gone too,
  // nothing is chosen and the confirm button is disabled.
  const chosen = findCurrent(pickedAddress) ?? findCurrent(initialAddress);
  // At 10 addresses the checkout header drops the add link with its slash, and the other layout
  // dims and disables its button.
  const canAdd = list.length < MAX_ADDRESSES;
  // In the checkout the spread of false adds nothing, so emptyAddress is left out there and not
  // set to some value.
  const addAddress = () =>
    navigation.singlePush('AddressAdd', { isBilling, ...(!isCheckout && { emptyAddress: false }) });

  const confirmAddress = async () => {
    if (!chosen || isSending.current) return;
    // The ID alone is not enough: an address that was edited keeps its ID, and if its district has
    // changed since it was chosen, the cart has to be told. With the same ID and the same district
    // nothing is sent.
    if (chosen.id === initialAddress?.id && chosen.districtCode === initialAddress?.districtCode) {
      navigation.goBack();
      return;
    }
    if (isBilling) {
      isSending.current = true;
      // The page may have been left during the wait, so it goes back only if it still has the
      // focus; otherwise it would close whatever page came after it. A falsy result keeps the list
      // open for another try.
      const isOver = await saveBillingAddress(chosen);
      isSending.current = false;
      if (isOver && navigation.isFocused()) navigation.goBack();
      return;
    }
    // The cart action gets the next step as a callback. There replace puts the timeslot page in
    // this one's place, so that going back from it does not lead to the address list again.
    AppStore.dispatch(
      CartActions.setDeliveryAddress(
        chosen,
        () => navigation.replace('TimeslotSelect', { comeFrom: 'checkout', onSelectTimeSlot: chooseTimeslot }),
        showFailure,
      ),
    );
  };

  // The checkout has a heading with links for editing and adding. Elsewhere the cards have their
  // own edit buttons, so one button for adding is enough.
  const header = isCheckout ? (
    <View style={styles.head}>
      <Text role="heading" style={styles.title}>
        {I18n.t('delivery.addressBook')}
      </Text>
      <Touchable
        {...testID(TestIds.txtEdit)}
        accessibilityLabel={`${I18n.t('edit')}: ${I18n.t('delivery.addressBook')}`}
        visibleSize={20}
        onPress={() => navigation.singlePush('AddressBook', { isBilling })}
      >
        <Text style={styles.link}>{I18n.t('edit')}</Text>
      </Touchable>
      {canAdd && (
        <>
          <Text style={styles.text}>/</Text>
          <Touchable {...testID(TestIds.txtAddNewAddress)} visibleSize={20} onPress={addAddress}>
            <Text style={styles.link}>{I18n.t('checkout$.addNewAddress')}</Text>
          </Touchable>
        </>
      )}
    </View>
  ) : (
    <Touchable disabled={!canAdd} onPress={addAddress} style={[styles.pill, !canAdd && styles.dimmed]}>
      <Text style={styles.link}>{I18n.t('checkout$.addNewAddress')}</Text>
    </Touchable>
  );

  // The page shows names, phone numbers and addresses, so its whole view is handed to UXCam to be
  // hidden.
  return (
    <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.page}>
      <PrimaryHeader
        title={I18n.t(isBilling ? 'checkout$.billingAddress' : 'checkout$.deliveryAddress')}
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <ScrollView style={styles.body} contentContainerStyle={styles.content}>
        {header}
        {!addresses && <AddressLoadStatus />}
        <View role="radiogroup" style={isCheckout ? styles.card : styles.cards}>
          {list.map((address) => (
            <AddressSelectItem
              key={address.id}
              address={address}
              isChosen={address.id === chosen?.id}
              onPress={() => setPickedAddress(address)}
              edit={
                isCheckout
                  ? undefined
                  : () =>
                      navigation.singlePush('AddressAdd', {
                        type: 'edit',
                        addressData: address,
                        colorType: 'darkBlue',
                        emptyAddress: false,
                      })
              }
            />
          ))}
        </View>
      </ScrollView>
      <HalfRoundButton title={I18n.t('confirm')} disabled={!chosen} onPress={() => void confirmAddress()} />
    </View>
  );
}

/**
 * centeredColumn is spread first, so that the keys after it win. dimmed changes just the look; it
 * is the disabled prop that stops presses.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page },
  content: { ...centeredColumn, flexGrow: 1, gap: 10, padding: 10, paddingBottom: 86 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 32, paddingHorizontal: 4 },
  title: { ...textStyles.subheading, flex: 1 },
  link: textStyles.link,
  pill: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: palette.card,
  },
  dimmed: { opacity: 0.5 },
  cards: { gap: 10 },
  card: { paddingHorizontal: 14, borderRadius: 12, backgroundColor: palette.card },
  row: { paddingVertical: 12 },
  choice: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 4 },
  text: textStyles.body,
  person: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: textStyles.caption,
  tick: { width: 22, height: 22 },
  edit: { alignSelf: 'flex-end' },
});
