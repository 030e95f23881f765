import { call, put, select } from 'typed-redux-saga';
import { I18n } from '@/i18n';
import { UserApi } from '@/services/account/UserApi';
import { LocationService } from '@/services/delivery/LocationService';
import { ignoringErrors } from '../base/ignoringErrors';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import CityActions, { type CityRegion } from './citySlice';
import DeliveryActions from './slice';

type Action<Name extends keyof typeof DeliveryActions> = ReturnType<(typeof DeliveryActions)[Name]>;

const getNearestAddress = ignoringErrors(function* ({ param }: Action<'getNearestAddress'>) {
  const found = yield* call(LocationService.getGoogleNearestAddress, param);
  yield* put(DeliveryActions.setNearestAddress(found.success ? found.data : {}));
});

const getOtherStore = ignoringErrors(function* ({ param }: Action<'getOtherStore'>) {
  const { data = [], pageNo, pageSize, totalCount } = yield* call(UserApi.getFavoriteStoreList, { ...param });
  yield* put(DeliveryActions.setOtherStore(data, { pageNo, pageSize, totalCount }));
});

const REGIONS: Readonly<Record<string, string | undefined>> = { hki: 'HK', kln: 'KLN', nt: 'NT' };

/** Stores the regions with their districts, under the shop's names. */
function* getCityList() {
  const { areaOption, districtOption } = yield* select(({ store }: RootState) => store);
  const regions: CityRegion[] = (areaOption.fieldOptions ?? []).map(({ id, label }) => ({
    code: String(id),
    name: label,
    districts: (districtOption.fieldOptions ?? [])
      .filter(({ parentId }) => parentId === id)
      .map((district) => ({ code: String(district.id), name: district.label })),
  }));
  if (!regions.length) {
    yield* put(CityActions.getCityListFailure());
    return;
  }
  yield* put(CityActions.getCityListSuccess(regions));
  const all = { code: '', name: I18n.t('storeLocator.Region'), districts: [] };
  const anyDistrict = { code: '', name: I18n.t('storeLocator.District') };
  yield* put(
    CityActions.getAllCityListSuccess(
      [all, ...regions].map((region) => ({
        ...region,
        districts: [anyDistrict, ...region.districts],
        regionCode: REGIONS[region.code.toLowerCase()] ?? '',
      })),
    ),
  );
}

export const workers = { getNearestAddress, getOtherStore, getCityList } satisfies Workers<
  typeof DeliveryActions & typeof CityActions
>;
