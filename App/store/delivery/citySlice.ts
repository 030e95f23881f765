/*
 * Keeps the regions with their districts, the current city and the district chosen for each city.
 * Setters that replace a whole field serve as both action creators and handlers. Choosing a
 * district depends on the previous list, so it has a handler of its own.
 */
import { defineActions, mergeHandlers, unchanged } from '../defineActions';

export interface City {
  code: string;
  name: string;
}
export interface CityRegion extends City {
  districts: readonly City[];
  /** "HK", "KLN" or "NT"; empty for the option for all regions. */
  regionCode?: string;
}
interface CityDistrict {
  city: City;
  district: unknown;
}

export const INITIAL_STATE = {
  currentCity: {} as Partial<City>,
  cityList: [] as readonly CityRegion[],
  /** The same regions as options: each list begins with one for all. */
  allCityList: [] as readonly CityRegion[],
  districtList: [] as readonly CityDistrict[],
  selectRegion: [] as readonly unknown[],
};

const setters = {
  getCityListSuccess: (cityList: readonly CityRegion[]) => ({ cityList }),
  getAllCityListSuccess: (allCityList: readonly CityRegion[]) => ({ allCityList }),
  getCityListFailure: () => ({ cityList: [] }),
  setCurrentCity: (currentCity: City) => ({ currentCity }),
  setSelectRegion: (selectRegion: readonly unknown[]) => ({ selectRegion }),
};

const { creators, types, reducerOf } = defineActions({
  ...setters,
  getCityList: () => ({}),
  updateDistrict: (city: City, district: unknown) => ({ city, district }),
});
export default creators;
export const CityTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  // The regions are the same for all shoppers.
  MEMBER_LEFT: unchanged,
  // Keeps one entry per city code: with entries for A and B, a new district for B replaces the
  // second entry in place, while one for C is appended.
  UPDATE_DISTRICT: (state, entry) => {
    // Picks out these two fields so that the action's type is not stored with them.
    const { city, district } = entry;
    const isKnown = state.districtList.some((one) => one.city.code === city.code);
    const districtList = isKnown
      ? state.districtList.map((one) => (one.city.code === city.code ? { city, district } : one))
      : [...state.districtList, { city, district }];
    return { ...state, districtList };
  },
});
