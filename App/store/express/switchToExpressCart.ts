import { Loading } from '@/components/loading/Loading';
import { isScreenOpen, createScreenGuard } from '@/navigation/NavigationService';
import type { Address } from '@/services/account/records';
import AppStore from '@/store/AppStore';
import { OUT_OF_REACH } from '@/utils/cart/refusalCodes';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { showFailure } from '../base/showFailure';
import CartActions from '../cart/slice';
import { switchToStandardCart } from './backToStandardMode';

/** Keeps the shopper in the shop they are in, with the right cart. */
function stay() {
  if (!isScreenOpen('ExpressTabs')) switchToStandardCart();
}
function tellFailure() {
  stay();
  showFailure(undefined);
}

const requests = createLatestGuard<'entry'>();

/**
 * Switches to the express cart, and continues if the shopper is still on the same screen. The loading overlay is shown
 * until then, because a product added meanwhile could go into either cart.
 */
export function switchToExpressCart(
  onSuccess: (addresses?: readonly Address[]) => void,
  onOutOfReach: () => void = tellFailure,
  isHere = createScreenGuard(),
) {
  const uncover = Loading.hold();
  const isNewest = requests.begin('entry');
  const end = (goOn: () => void) => {
    uncover();
    if (isHere()) goOn();
    // A shopper who went back and tried again is about to enter.
    else if (isNewest()) stay();
  };
  AppStore.dispatch(
    CartActions.getExpressCart(
      { usage: 'TO_EXPRESS' },
      (addresses) => end(() => onSuccess(addresses)),
      (errorCode) => end(errorCode === OUT_OF_REACH ? onOutOfReach : tellFailure),
    ),
  );
}
