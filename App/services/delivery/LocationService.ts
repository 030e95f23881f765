/*
 * Turns a position, either given or read from the device, into a place name by reverse geocoding.
 * A missing permission, an unreadable position or an answer without a name resolves to a result
 * with `success: false`, but a failed geocoding request rejects, so callers have to handle both.
 */
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { getCurrentPosition } from '@/platform/location';
import { isLocationReadGranted } from '@/platform/permissions/DevicePermissions';
import { unloggedHttp } from '@/services/http/ApiClient';

interface Place {
  latitude?: number;
  longitude?: number;
}
/**
 * Code 500 means that there was no position to look up, 300 that the lookup gave no name.
 */
export type AddressLookupResult =
  | { success: true; code: 200; data: Place & { name: string } }
  | { success: false; code: 300 | 500; data: string };

const TIME_LIMIT = 15_000;
const permissionRefused: AddressLookupResult = { success: false, code: 500, data: '请开启定位权限' };

/** Reverse geocoding. The position and the API key must not be logged. */
async function nameOf({ latitude, longitude }: Place): Promise<AddressLookupResult> {
  const query = new URLSearchParams({
    latlng: `${latitude},${longitude}`,
    key: EnvConfig.googleMapKey,
    language: I18n.currentLocale(),
  });
  const answer = await unloggedHttp.get<unknown, { plus_code?: { compound_code?: string } }>(
    `${EnvConfig.GEOCODING_URL}?${query}`,
  );
  const name = answer.plus_code?.compound_code;
  return name
    ? { success: true, code: 200, data: { name, latitude, longitude } }
    : { success: false, code: 300, data: '位置获取不正确' };
}

export const LocationService = {
  /** Finds the address nearest to a position, by default the device's own. */
  getGoogleNearestAddress: async (position: Place = {}): Promise<AddressLookupResult> => {
    // A given position needs no permission, so this comes before the check.
    if (position.latitude && position.longitude) return nameOf(position);
    if (!(await isLocationReadGranted().catch(() => false))) return permissionRefused;
    // The rough reading starts only after the exact one has failed, with a time limit of its own,
    // so both together may take twice `TIME_LIMIT`.
    const currentPosition = await getCurrentPosition({ accuracy: 'exact', timeLimit: TIME_LIMIT })
      .catch(() => getCurrentPosition({ accuracy: 'rough', timeLimit: TIME_LIMIT }))
      .catch(() => undefined);
    return currentPosition ? nameOf(currentPosition.coords) : permissionRefused;
  },
};
