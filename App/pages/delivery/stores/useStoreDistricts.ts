import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import AppStore from '@/store/AppStore';
import StoreActions from '@/store/delivery/storeSlice';
import type { RootState } from '@/store/reducers';

/** The area to search for stores. A missing field means "any". */
export interface StoreArea {
  region?: string;
  district?: string;
}

const districtActions = {
  all: StoreActions.getHKMacauDistrictList,
  pickUp: () => StoreActions.getRegionDistrictList({ pickupExpressEligible: true }),
};

/**
 * The regions with their districts, and the chosen place. Screens share the list in the store, so each reloads its own
 * kind whenever it gets focus.
 */
export function useStoreDistricts(kind: keyof typeof districtActions) {
  const regionList = useSelector(({ store }: RootState) => store.regionDistrictList);
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const isInFront = useIsFocused();
  const [tries, setTries] = useState(0);
  useEffect(() => {
    if (isInFront) AppStore.dispatch(districtActions[kind]());
  }, [isInFront, kind, lang, tries]);
  const [chosen, setChosen] = useState<StoreArea & { lang?: string }>();
  // Places have different names in another language, so the choice is dropped.
  const area: StoreArea | undefined = chosen?.lang === lang ? chosen : undefined;
  return {
    places: regionList,
    place: area,
    setPlace: ({ region, district }: StoreArea) => setChosen({ region, district, lang }),
    /** Call this when the stores are retried after a failure, because the places have probably failed too. */
    retryPlaces: () => setTries(tries + 1),
  };
}
