import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import type { FieldOption } from '@/services/forms/records';
import { FormApi } from '@/services/forms/FormApi';
import AppStore from '@/store/AppStore';
import StoreActions from '@/store/delivery/storeSlice';
import type { RootState } from '@/store/reducers';

interface Places {
  areas: readonly FieldOption[];
  districts: readonly FieldOption[];
}

const isSame = (one: unknown, other: unknown) => String(one).toLowerCase() === String(other).toLowerCase();
export const find = (options: readonly FieldOption[] = [], id?: string) => options.find((one) => isSame(one.id, id));
/** All districts come at once, so none can turn up under another area. */
export const districtsOf = ({ districts }: Places, area?: FieldOption) =>
  districts.filter(({ parentId }) => area && isSame(parentId, area.id));

/** Where the shop delivers to, in the shopper's language. */
export function usePlaces() {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const [places, setPlaces] = useState<Places>();
  const [hasFailed, setFailed] = useState(false);
  const [tries, setTries] = useState(0);
  useEffect(() => {
    let isWanted = true;
    const lists = ['AREA/HK', 'DISTRICT'].map(async (type) => (await FormApi.getFieldOption(type)).fieldOptions ?? []);
    Promise.all(lists).then(
      ([areas = [], districts = []]) => {
        if (isWanted) setPlaces({ areas, districts });
        // The header names the cart's district, too.
        if (!AppStore.getState().store.districtOption.fieldOptions)
          AppStore.dispatch(StoreActions.getRegionFieldOption());
      },
      () => isWanted && setFailed(true),
    );
    return () => void (isWanted = false);
  }, [lang, tries]);
  const retry = () => {
    setFailed(false);
    setTries(tries + 1);
  };
  return { places, hasFailed, retry };
}
