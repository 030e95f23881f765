import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { isLocationReadGranted, requestLocationPermission } from '@/platform/permissions/DevicePermissions';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import type { RootState } from '@/store/reducers';

const locate = () => void AppStore.dispatch(BaseActions.getLatitudeAndLongitude());
/** Who allows only a rough position has refused the exact one; it tells well enough what is near. */
const locateRoughly = () =>
  void isLocationReadGranted().then(
    (isAllowed) => isAllowed && locate(),
    () => {},
  );

/** Where the shopper is, once they have allowed to look. Whoever refuses is not asked again. */
export function useLatitudeLongitude() {
  const latitudeAndLongitude = useSelector(({ base }: RootState) => base.latitudeAndLongitude);
  const latitudeAndLongitudeLoading = useSelector(({ base }: RootState) => base.latitudeAndLongitudeLoading);
  useEffect(() => {
    // A device that cannot answer has no position to tell.
    requestLocationPermission(locate, locateRoughly).catch(() => {});
  }, []);
  return { latitudeAndLongitude, latitudeAndLongitudeLoading };
}
