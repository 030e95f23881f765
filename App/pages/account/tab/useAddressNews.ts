import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { useSelector } from 'react-redux';
import { DeviceStore } from '@/platform/storage';
import type { RootState } from '@/store/reducers';

const KEY = 'showBannerAtAccountPage';

/** Tells of the new way to write addresses: during one visit in the life of an installation. */
export function useAddressNews() {
  const isWanted = useSelector(
    ({ base: { buConfig } }: RootState) =>
      buConfig?.ADDRESS?.SMART_ADDRESS_ENABLED === true &&
      buConfig.ADDRESS.SMART_ADDRESS_ACCOUNT_POPUP_BANNER_ENABLED === true,
  );
  const [isShown, setIsShown] = useState(false);
  useFocusEffect(
    useCallback(() => {
      if (!isWanted) return;
      void DeviceStore.getItem(KEY).then((seen) => {
        setIsShown(!seen);
        return seen ? undefined : DeviceStore.setItem(KEY, 'true');
      });
    }, [isWanted]),
  );
  return { isShown, close: () => setIsShown(false) };
}
