import { NavigationService } from '@/navigation/NavigationService';
import AppStore from '../AppStore';
import { ask } from '../ask';
import BaseActions from '../base/slice';
import CartActions from '../cart/slice';
import CategoryActions from '../category/slice';

/** The express screens keep their look until they have gone. */
const LEAVING = 300;

/** Leaves express shopping for the home page, with the standard cart. Without an answer the shopper stays. */
export const backToStandardMode = (done?: () => void) =>
  ask((resolve) => {
    const { expressStatus } = AppStore.getState().category;
    AppStore.dispatch(CategoryActions.setExpressStatus('loading'));
    AppStore.dispatch(CategoryActions.setStatus('done'));
    AppStore.dispatch(CartActions.setLastRoute(''));
    const request = {
      cartUsages: 'STANDARD',
      isShow3DotLoading: true,
      onSuccess() {
        NavigationService.popToHomeTab();
        setTimeout(() => AppStore.dispatch(BaseActions.setExpressHomepageInitDone(false)), LEAVING);
        done?.();
      },
      onFailure: () => AppStore.dispatch(CategoryActions.setExpressStatus(expressStatus)),
      onFinally: resolve,
    } as const;
    return CartActions.getLatestCart(request);
  });
