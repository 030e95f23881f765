import { AppState } from 'react-native';
import { checkNotInServiceAtHomePage, validateDeliveryAddress } from '@/components/express/serviceChecks';
import { openExpressCart } from '@/components/express/useEnsureExpressCart';
import { whenScreenLoaded } from '@/services/http/whenScreenLoaded';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { isExpressNow } from '@/store/cart/selectors';
import CategoryActions from '@/store/category/slice';
import { backToStandardMode, isStillInExpress } from '@/store/express/backToStandardMode';
import { EventEmitter } from '@/utils/EventEmitter';
import { getStoreIsOpening } from '@/utils/express/hours';
import { fetchExpressHours, type Service } from '../fetchExpressHours';

const { dispatch, getState } = AppStore;

/** Interval (ms) at which the app checks whether the store still takes orders. */
const CHECK_INTERVAL = 300_000;

export interface ExpressHoursState {
  service?: Service;
  isQuotaFull?: boolean;
}

/** Checks whether express delivery reaches the address, because the shopper may have chosen another one. */
async function checkAddress() {
  await openExpressCart().catch(() => undefined);
  if (isStillInExpress()) await validateDeliveryAddress();
}

/**
 * Checks whether and when express orders can be delivered. Answers that arrive after the shopper has left are ignored.
 */
export function watchExpressHours(show: (changes: ExpressHoursState) => void) {
  let service: Service | undefined;
  let isOpen = false;
  let isFocused = false;

  async function checkHours() {
    const answer = await fetchExpressHours();
    if (!isOpen || !isExpressNow(getState())) return;
    const hasTurned = answer.isOpening !== Boolean(service?.isOpening);
    service = { dateSlots: [], ...service, ...answer };
    show({ service });
    dispatch(BaseActions.setExpressHomepageInitDone(true));
    await checkNotInServiceAtHomePage(getState().cart.currentCart.code ?? '', () => void backToStandardMode());
    if (hasTurned && isFocused && isStillInExpress()) await checkAddress();
  }

  /** Loads the category menu last, because its many requests would delay those of this page. */
  async function loadMenu(isAnew: boolean) {
    await whenScreenLoaded();
    if (isOpen && isExpressNow(getState())) dispatch(CategoryActions.getExpressCategories(isAnew));
  }

  async function load(isAnew = false) {
    void loadMenu(isAnew);
    await checkHours();
  }

  const onQuotaFull = () => show({ isQuotaFull: true });

  return {
    load,
    /** Called when the page mounts. Returns the cleanup for when it unmounts. */
    open: () => {
      isOpen = true;
      return () => {
        isOpen = false;
        EventEmitter.off('ExpressQuotaFull', onQuotaFull);
      };
    },
    /** Called when the page gains focus. Returns the cleanup for when it loses focus. */
    enter: () => {
      isFocused = true;
      void (service ? checkAddress() : load());
      const timer = setInterval(() => void checkHours(), CHECK_INTERVAL);
      // If the store has closed or opened while the phone was asleep, the timer would notice it minutes later.
      const resuming = AppState.addEventListener('change', (state) => {
        const hasTurned = service && getStoreIsOpening(service.startTime, service.endTime) !== service.isOpening;
        if (state === 'active' && hasTurned) void checkHours();
      });
      // Tried at each visit: the event accepts only one listener, which may have been the previous page's until now.
      EventEmitter.off('ExpressQuotaFull', onQuotaFull);
      EventEmitter.on('ExpressQuotaFull', onQuotaFull);
      return () => {
        isFocused = false;
        clearInterval(timer);
        resuming.remove();
      };
    },
  };
}
