import { Loading } from '@/components/loading/Loading';
import { isExpressPage } from '@/navigation/isExpressPage';
import { createScreenGuard, NavigationService } from '@/navigation/NavigationService';
import type { Address } from '@/services/account/records';
import AppStore from '@/store/AppStore';
import { OUT_OF_REACH } from '@/utils/cart/refusalCodes';
import { showFailure } from '../base/showFailure';
import { areStandardTabsFocused } from '../cart/loading/lastShop';
import CartActions from '../cart/slice';
import { switchToStandardCart } from './backToStandardMode';

let runningSwitch: { isHere: () => boolean } | undefined;

/** The introduction to the express shop is shown before the shopper enters it. */
const isInsideExpress = (route: Parameters<typeof isExpressPage>[0]) =>
  isExpressPage(route) === true && route.name !== 'ExpressIntroScreen';

/**
 * Switches back to the usual cart if the usual tabs are focused, or if no page of the express shop is open any more:
 * products tapped there would go into the express cart.
 */
export function matchCartToShop() {
  // On the way into the express shop, its cart arrives before its first page opens.
  if (runningSwitch?.isHere()) return;
  const { navigationRef } = NavigationService;
  if (!navigationRef.isReady()) return;
  if (areStandardTabsFocused() || !navigationRef.getRootState()?.routes.some(isInsideExpress)) switchToStandardCart();
}
function showSwitchFailure() {
  matchCartToShop();
  showFailure(undefined);
}

/**
 * Switches to the express cart, and continues if the shopper is still on the same screen. The loading overlay is shown
 * until then, because a product added meanwhile could go into either cart. A second tap on the same screen does nothing.
 */
export function switchToExpressCart(
  onSuccess: (addresses?: readonly Address[]) => void,
  onOutOfReach: () => void = showSwitchFailure,
  isHere = createScreenGuard(),
) {
  if (runningSwitch?.isHere()) return;
  const ownSwitch = { isHere };
  runningSwitch = ownSwitch;
  const uncover = Loading.hold();
  const end = (proceed: () => void) => {
    uncover();
    // If the shopper went back and tried again, or followed another link, the newer call decides which cart stays.
    const isNewest = runningSwitch === ownSwitch;
    if (isNewest) runningSwitch = undefined;
    if (isHere()) proceed();
    else if (isNewest) matchCartToShop();
  };
  AppStore.dispatch(
    CartActions.getExpressCart(
      { usage: 'TO_EXPRESS', isWanted: isHere },
      (addresses) => end(() => onSuccess(addresses)),
      (errorCode) => end(errorCode === OUT_OF_REACH ? onOutOfReach : showSwitchFailure),
    ),
  );
}
