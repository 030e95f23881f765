import { DEEPLINK } from '@/analytics/events/FAEventNames';
import { chooseExpressAddress } from '@/components/delivery/expressAddress';
import { requireLogin } from '@/components/kit/requireLogin';
import { reportError } from '@/platform/errors';
import { DeviceStore } from '@/platform/storage';
import type { Address } from '@/services/account/records';
import AppStore from '@/store/AppStore';
import { switchToExpressCart } from '@/store/express/switchToExpressCart';
import { MemberStore } from '@/utils/MemberStore';
import { isScreenOpen, NavigationService, createScreenGuard } from '../NavigationService';

type Addresses = readonly Address[] | undefined;

const parseJson = (text: string | null): unknown => (text ? JSON.parse(text) : undefined);

const chooseAddress = (canGoBack?: boolean) =>
  NavigationService.push('SelectAddress', { comeFrom: 'Tab', ...(canGoBack && { canGoBack }) });
const addAddress = (hasSeenTutorial: boolean) =>
  NavigationService.push('AddressAdd', {
    isBilling: false,
    emptyAddress: true,
    comeFrom: hasSeenTutorial ? 'Tab' : 'ExpressIntroScreen',
  });

/** Continues with the address of the last express order, if the member still has it. */
function openTabs(addresses: Addresses, expressDefaultAddress?: Address) {
  const isKnown = expressDefaultAddress && addresses?.some(({ id }) => id === expressDefaultAddress.id);
  if (isKnown && AppStore.getState().cart.currentCart.deliveryAddress?.id === expressDefaultAddress.id) {
    const openScreen = isScreenOpen('ExpressTabs') ? NavigationService.popTo : NavigationService.push;
    openScreen('ExpressTabs', { screen: 'ExpressHomeScreen', expressDefaultAddress });
    return;
  }
  chooseAddress(true);
  // A new cart has the member's default address, so the last one is set here. If that fails, the shopper chooses one.
  if (isKnown) chooseExpressAddress(expressDefaultAddress, 'Tab');
}

async function enterExpressShop() {
  const isHere = createScreenGuard();
  const hasSeenTutorial = parseJson(await DeviceStore.getItem('shouldByPassExpressTutorial')) === true;
  const lastAddress = parseJson(await MemberStore.getItem('EXPRESS_DEFAULT_ADDRESS')) as Address | undefined;
  if (!isHere()) return;
  const { base, account } = AppStore.getState();
  if (!base.isLogin) {
    const hadNoAddress = !account.addressList?.length;
    const continueWithAddresses = (addresses: Addresses) =>
      hadNoAddress && addresses?.length === 0 ? addAddress(hasSeenTutorial) : chooseAddress();
    requireLogin(() => switchToExpressCart(continueWithAddresses), { name: 'ExpressIntroScreen', cameFrom: DEEPLINK });
  } else if (!hasSeenTutorial) NavigationService.navigate('ExpressIntroScreen', { showTryNowBtn: true });
  else
    switchToExpressCart(
      (addresses) => (addresses?.length === 0 ? addAddress(true) : openTabs(addresses, lastAddress)),
      () => chooseAddress(true),
      isHere,
    );
}

/** Opens express mode, after the introduction, the login or the address selection if one of them is still missing. */
export const checkShouldBypassTutorial = () =>
  enterExpressShop().catch((error: unknown) => reportError(error, 'express mode'));
