import { beforeEach, describe, expect, it } from 'vitest';
import { Images } from '@/images';
import type { CartEntry, CartWsDTO } from '@/services/cart/records';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import StoreActions from '@/store/delivery/storeSlice';
import { getAddressDisplay, getRecipientInformation, normalizeSingleLineAddress } from './addresses';
import {
  checkZuduSupportedDeliveryMethod,
  getCurrentDeliveryMode,
  getDeliveryDistrict,
  getStoreIdByCategory,
  isCategoryForSelectedStore,
} from './delivery';
import { findFlagshipStoreFastDeliveryTime, getDeliveriesGroup } from './deliveryGroups';
import { getCurrentDeliveryMethod, getDeliveryMethodIcon, getSupplierName } from './deliveryLabels';
import { getDeliveryModeCode, isExpressMode } from './modes';
import { checkIsCurrentTimeslotValid, getIsDeliveryTimeslotAllFull, needCallTimeslotAPI } from './timeslots';

const { dispatch } = store;
const configure = (groups: Parameters<typeof BaseActions.getBuConfigFromCmsSuccess>[0] = {}) =>
  dispatch(BaseActions.getBuConfigFromCmsSuccess(groups));
const inMode = (type?: string, more: CartWsDTO = {}): CartWsDTO => ({ deliveryMode: { type }, ...more });
const atStore = (zuduStoreNumber: string) => inMode('PICKUP_MIXED', { pickupStore: { zuduStoreNumber } });

beforeEach(() => {
  configure();
  dispatch(StoreActions.setRegionFieldOption({}, { fieldOptions: [{ id: 'east', label: 'Eastern' }] }));
});

it.each([
  ['PICKUP_MIXED', 'CC', 'CC'],
  ['PICKUP_CVS', 'cvs', 'cvs'],
  ['PICKUP_LOCKER', 'CC', 'HD'],
  ['HOME_EXPRESS', 'HomeExpressDelivery-zuvar', 'HomeExpressDelivery-zuvar'],
  ['XBORDER_HOME', 'XBORDER_HD', 'XBORDER_HD'],
  [undefined, 'HD', 'HD'],
])('returns the short name of the mode %s', (type, plain, withPickUpLayout) => {
  expect(getCurrentDeliveryMode(inMode(type))).toBe(plain);
  configure({ config: { ENABLE_CCS_LAYOUT: true } });
  expect(getCurrentDeliveryMode(inMode(type))).toBe(withPickUpLayout);
});

it('returns where a cart goes, if that has been chosen', () => {
  const home = (selectedDistrict?: string) => inMode('HOME', { selectedDistrict });
  expect([home('EAST'), home('WEST'), home(), {}, atStore('101')].map(getDeliveryDistrict)).toEqual([
    'Eastern',
    undefined,
    undefined,
    undefined,
    '101',
  ]);
});

it('recognises an express cart by its usage, or by its delivery mode if it has none', () => {
  const deliveryMode = { code: 'HomeExpressDelivery-zuvar' };
  expect(
    [{ cartUsage: 'EXPRESS' }, { deliveryMode }, { cartUsage: 'ADDITIONAL_ORDER', deliveryMode }].map(isExpressMode),
  ).toEqual([true, true, false]);
});

it('finds a mode in either form of the list', () => {
  const modes = [{ deliveryMode: { code: 'x', type: 'HOME' } }];
  expect(getDeliveryModeCode(modes, 'HOME')).toBe('x');
  expect(getDeliveryModeCode({ zoneDeliveryModeValues: modes }, 'HOME')).toBe('x');
  expect(getDeliveryModeCode([], 'HOME')).toBeUndefined();
});

it.each([
  ['home', ['ClickAndCollect'], false, false],
  ['home', ['HomeDeliveryExpress'], false, true],
  ['home', undefined, true, true],
  ['store', ['HOME'], true, true],
  ['store', ['HomeDelivery'], false, false],
  ['express', ['ClickAndCollect'], false, true],
])('for a %s cart, accepts products with %j: standard %j, express %j', (to, methods, plain, express) => {
  const check = (allowsExpress: boolean) =>
    checkZuduSupportedDeliveryMethod(
      { zuduSupportedDeliveryMethods: methods },
      to === 'home',
      to === 'store',
      allowsExpress,
    );
  expect([check(false), check(true)]).toEqual([plain, express]);
});

it('sells some categories only at certain stores', () => {
  const mapping = [
    { storeId: 101, categoryId: ['cakes', 'wine'] },
    { storeId: '205', categoryId: ['cakes'] },
  ];
  configure({ SYSTEM_CONFIG: { CNC_CATE_N_STORE_MAPPING: JSON.stringify(mapping) } });
  dispatch(CartActions.setCurrentCart(atStore('205')));
  expect([['cakes'], ['wine'], ['milk']].map(isCategoryForSelectedStore)).toEqual([true, false, true]);
  expect([['cakes'], ['milk']].map(getStoreIdByCategory)).toEqual(['205', '']);
  configure({ SYSTEM_CONFIG: { CNC_CATE_N_STORE_MAPPING: '{' } });
  expect(isCategoryForSelectedStore(['wine'])).toBe(true);
});

it('groups cart lines by who delivers them', () => {
  const own: CartEntry = { product: {} };
  const given = { ...own, donationQuantity: 1 };
  const both = { ...given, purchasedQuantity: 1 };
  const from = (name: string, more: CartEntry = {}): CartEntry => ({ ...own, supplier: { name, code: name }, ...more });
  const hamper = from('A', { isSDD: true });
  const voucher = from('B', { product: { zuduIsVirtualProduct: true } });
  const hamperForBoth = { ...both, ...hamper };
  const groups = getDeliveriesGroup({ entries: [voucher, hamper, given, own, both, hamperForBoth] });
  expect(groups.map(({ name, isFA, entries }) => [name, isFA, entries])).toEqual([
    ['larchmart', false, [own, both]],
    ['A', false, [hamper, hamperForBoth]],
    ['B', false, [voucher]],
    ['daziZiror', true, [given, both, hamperForBoth]],
  ]);
  expect(getDeliveriesGroup({})).toEqual([]);
});

it('returns the names and icons of delivery methods, and the names of suppliers', () => {
  const cart = { deliveryMode: { name: 'Home Delivery', type: 'HOME' }, selectedZone: { code: 'EastMalaysia' } };
  expect(getCurrentDeliveryMethod(cart)).toEqual(['Home delivery', Images.icon_checkout_home_delivery]);
  expect(getCurrentDeliveryMethod({})).toEqual(['', Images.defaultProductImage]);
  expect(['pickup_mixed', 'home_xborder', 'other'].map((method) => getDeliveryMethodIcon(method))).toEqual([
    Images.icon_cnc_store,
    Images.icon_home_delivery,
    Images.icon_default_square,
  ]);
  const supplier = { name: 'Florist', code: '7' };
  expect([
    getSupplierName(true, { supplier }),
    getSupplierName(false, { supplier }),
    getSupplierName(false, {}),
  ]).toEqual(['Click & collect', 'Florist', '']);
});

it('formats addresses as the shop does', () => {
  const address = {
    displayAddress1: 'HK',
    displayAddress2: 'Eastern',
    displayAddress3: '8  Larchwood Street',
    displayAddress4: '12,B',
  };
  expect(getAddressDisplay(address)).toBe('12, B, 8 Larchwood Street, Eastern, HK');
  const phone = { mobileNumber: '51234567', mobileNumberCountryCode: '+852' };
  expect(getAddressDisplay({ displayAddress1: 'HK', displayAddress4: ',', ...phone }, true, true, true)).toBe(
    '+852 51234567\n\nHK',
  );
  expect(normalizeSingleLineAddress(' ,12B,\n 8  Larchwood Street, , HK,')).toBe('12B, 8 Larchwood Street, HK');
});

it('uses the member as the recipient if the cart has none', () => {
  const defaultAddress = { firstName: 'Siu Man', mobileNumber: '51234567', mobileNumberCountryCode: '852' };
  dispatch(BaseActions.setProfileInfo({ uid: 'chan', defaultAddress }));
  expect(getRecipientInformation({})).toMatchObject({
    firstName: 'Siu Man',
    mobileNumber: '51234567',
    country: { isocode: 'HK' },
  });
  const abroad = { firstName: 'Ana', mobileNumberCountryCode: '351', mobileNumber: '9' };
  expect(getRecipientInformation({ deliveryAddress: abroad })).toMatchObject({ firstName: 'Ana', mobileNumber: '' });
  // The member's foreign number must not become a Hong Kong number.
  dispatch(BaseActions.setProfileInfo({ uid: 'ana', defaultAddress: abroad }));
  const nameless = { mobileNumberCountryCode: '852' };
  expect(getRecipientInformation({ deliveryAddress: nameless })).toMatchObject({ firstName: 'Ana', mobileNumber: '' });
});

describe('timeslots', () => {
  const day = (...slots: [id: string, status: string][]) => [
    { value: { slots: slots.map(([id, status]) => ({ id, status })) } },
  ];
  it('are valid while available, and an empty list does not count as fully booked', () => {
    dispatch(CartActions.setDeliveryTimeSlot({ id: 'a' }));
    const states = [[], day(['a', 'FULL']), day(['a', 'FULL'], ['b', 'AVAILABLE']), day(['a', 'AVAILABLE'])].map(
      (list) => {
        dispatch(CartActions.setTimeslotList(list));
        return [checkIsCurrentTimeslotValid(), getIsDeliveryTimeslotAllFull()];
      },
    );
    expect(states).toEqual([
      [false, false],
      [false, true],
      [false, false],
      [true, false],
    ]);
  });

  it('are requested unless the platform says that the standard cart needs none', () => {
    const carts = [
      { cartUsage: 'EXPRESS', needTimeSlot: true },
      { cartUsage: 'STANDARD', needTimeSlot: false },
    ];
    expect([needCallTimeslotAPI('HD', carts), needCallTimeslotAPI('CC', carts), needCallTimeslotAPI('HD')]).toEqual([
      false,
      true,
      true,
    ]);
  });
});

it('finds the earliest valid delivery date of a supplier', () => {
  const entries = ['soon', '2026-03-06', '', '2026-03-05'].map((fastestDeliveryDate) => ({
    supplier: { code: 'F1' },
    product: { fastestDeliveryDate },
  }));
  expect(findFlagshipStoreFastDeliveryTime({ entries }, 'F1')).toBe('2026-03-05');
  expect(findFlagshipStoreFastDeliveryTime({ entries: entries.slice(0, 1) }, 'F1')).toBeUndefined();
});
