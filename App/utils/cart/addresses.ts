import type { CartAddress, CartWsDTO } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { mediaUrl } from './products';

const joinParts = (parts: readonly (string | undefined)[], separator: string) => parts.filter(Boolean).join(separator);

function phoneOf({ mobileNumber, mobileNumberCountryCode: code }: CartAddress, withCountryCode: boolean) {
  return joinParts([withCountryCode && code ? `+${code.replace('+', '')}` : '', mobileNumber], ' ');
}

/** Formats an address as the shop does, from the flat to the region. */
export function getAddressDisplay(address: CartAddress, withPhone = false, withCountryCode = false, multiLine = false) {
  const line3 = address.displayAddress3 ?? '';
  const line4 = address.displayAddress4 ?? '';
  const phone = withPhone ? phoneOf(address, withCountryCode) : '';
  const flat = line4 === ',' ? '' : line4.replace(',', ', ');
  const street = (flat && line3 ? `${flat}, ` : flat) + line3.replace(',', ', ').replace('  ', ' ');
  const region = joinParts([address.displayAddress2, address.displayAddress1], ', ');
  return [...(phone ? [phone] : []), street, ...(region ? [region] : [])].join(multiLine ? '\n' : ', ');
}

/**
 * Identifies an address and its recipient by their text, because an edited address keeps its id. Depends on the
 * language of the answer.
 */
export const recipientAddressKey = (address?: CartAddress | null) =>
  address && [address.firstName, address.lastName, getAddressDisplay(address, true)].join();

export const getSingleLineAddressDisplay = (address?: CartAddress | null) =>
  address ? address.formattedAddress || getAddressDisplay(address) : '';
/** Removes line breaks, and the commas and spaces that missing parts leave behind. */
export const normalizeSingleLineAddress = (text: string) =>
  text
    .replace(/\s+/g, ' ')
    .replace(/( ?, ?)+/g, ', ')
    .replace(/^[, ]+|[, ]+$/g, '');

/** The store that serves an express cart. */
export const getDeliveryStoreName = (cart?: CartWsDTO) => cart?.pickupStore?.displayName ?? '';
export const getDeliveryMarkerLogo = (cart?: CartWsDTO) => mediaUrl(cart?.pickupStore?.markerLogo?.url) ?? '';

const HONG_KONG = '852';

/** Who collects the goods: the cart's recipient, or else the member. Only Hong Kong numbers can receive messages. */
export function getRecipientInformation({ deliveryAddress, orderCountry, pickupStore }: CartWsDTO) {
  const member: CartAddress = AppStore.getState().base.profileInfo?.defaultAddress ?? {};
  const firstValueOf = (field: 'firstName' | 'lastName' | 'mobileNumberCountryCode') =>
    deliveryAddress?.[field] || member[field] || '';
  // A number must keep its own country code.
  const phone = deliveryAddress?.mobileNumber ? deliveryAddress : member;
  const code = phone.mobileNumberCountryCode || firstValueOf('mobileNumberCountryCode');
  return {
    firstName: firstValueOf('firstName'),
    lastName: firstValueOf('lastName'),
    mobileNumber: (code.replace('+', '') === HONG_KONG && phone.mobileNumber) || '',
    mobileNumberCountryCode: HONG_KONG,
    country: {
      isocode:
        orderCountry?.isocode ??
        deliveryAddress?.country?.isocode ??
        pickupStore?.address?.country?.isocode ??
        member.country?.isocode ??
        'HK',
    },
  };
}
