import { useCallback, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { reportError } from '@/platform/errors';
import { DeviceStore } from '@/platform/storage';
import AccountActions, { type AddressBanner } from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { formatFromNow, toTimestamp } from '@/utils/dates/clock';
import { isAppResumeFromBackground, useAppStateListener } from '@/utils/resume/appState';

/** Each page with this banner, with its switch and the key under which the end of its pause is stored. */
const pages = {
  AddressBook: {
    key: 'AddressBookMessageBannerExpiryDate',
    allowed: 'SMART_ADDRESS_ADDRESS_BOOK_BANNER_ENABLED',
    record: 'addressBookMessageBanner',
  },
  Delivery: {
    key: 'DeliverySelectorMessageBannerExpiryDate',
    allowed: 'SMART_ADDRESS_DELIVERY_BANNER_ENABLED',
    record: 'deliverySelectorMessageBanner',
  },
} as const;

/** The end of the pause is stored in the shop's time zone, without an offset. */
const ZONE = '+08:00';

/**
 * Asks the member to review their addresses, and then pauses for 90 days. The pause ends early if the app returns from
 * the background while the page is open.
 */
export function useAddressBanner(currentPage: AddressBanner['currentPage']) {
  const { key, allowed, record } = pages[currentPage];
  const isWanted = useSelector(({ base, account }: RootState) => {
    const { SMART_ADDRESS_ENABLED, [allowed]: isAllowed } = base.buConfig?.ADDRESS ?? {};
    return Boolean(SMART_ADDRESS_ENABLED && isAllowed && base.isLogin && account.addressList?.length);
  });
  const isClosed = useSelector(({ account }: RootState) => account[record]?.tempClose === true);
  const [isDue, setDue] = useState(false);

  const showBanner = useCallback(
    (isOpen: boolean) =>
      void AppStore.dispatch(
        AccountActions.toggleAddressUpdateBanner({ currentPage, status: isOpen, tempClose: !isOpen }),
      ),
    [currentPage],
  );

  const checkAddress = useCallback(async () => {
    const hiddenUntil = await DeviceStore.getItem(key);
    if (hiddenUntil && Date.now() < toTimestamp(hiddenUntil, { zone: ZONE })) return;
    await DeviceStore.setItem(key, formatFromNow(90, 'days', 'YYYY-MM-DD HH:mm:ss'));
    // The shopper closed the previous banner; this is a new one.
    showBanner(true);
    setDue(true);
  }, [key, showBanner]);
  useEffect(() => {
    if (isWanted) checkAddress().catch((error: unknown) => reportError(error, 'address banner'));
  }, [isWanted, checkAddress]);
  useAppStateListener((previous, next) => {
    if (isAppResumeFromBackground(previous, next)) void DeviceStore.removeItem(key);
  });

  return { isShown: isWanted && isDue && !isClosed, close: () => showBanner(false) };
}
