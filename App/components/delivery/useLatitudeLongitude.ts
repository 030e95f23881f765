import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { isLocationReadGranted, requestLocationPermission } from '@/platform/permissions/DevicePermissions';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import type { RootState } from '@/store/reducers';

const requestLocation = () => void AppStore.dispatch(BaseActions.getLatitudeAndLongitude());
/** Refusing the exact position may still allow a rough one, which is enough to sort stores by distance. */
const locateRoughly = () =>
  void isLocationReadGranted().then(
    (isAllowed) => isAllowed && requestLocation(),
    () => {},
  );

/** The shopper's position, once they allow it. Asks for the permission on each mount, while the system allows that. */
export function useLatitudeLongitude() {
  const latitudeAndLongitude = useSelector(({ base }: RootState) => base.latitudeAndLongitude);
  const latitudeAndLongitudeLoading = useSelector(({ base }: RootState) => base.latitudeAndLongitudeLoading);
  useEffect(() => {
    // A device that cannot answer has no position.
    requestLocationPermission(requestLocation, locateRoughly).catch(() => {});
  }, []);
  return { latitudeAndLongitude, latitudeAndLongitudeLoading };
}
