import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { requestLocationPermission } from '@/platform/permissions/DevicePermissions';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import type { RootState } from '@/store/reducers';

/** Where the shopper is, once they have allowed to look. Whoever refuses is not asked again. */
export function useLatitudeLongitude() {
  const latitudeAndLongitude = useSelector(({ base }: RootState) => base.latitudeAndLongitude);
  const latitudeAndLongitudeLoading = useSelector(({ base }: RootState) => base.latitudeAndLongitudeLoading);
  useEffect(() => {
    const locate = () => void AppStore.dispatch(BaseActions.getLatitudeAndLongitude());
    // A device that cannot answer has no position to tell.
    requestLocationPermission(locate).catch(() => {});
  }, []);
  return { latitudeAndLongitude, latitudeAndLongitudeLoading };
}
