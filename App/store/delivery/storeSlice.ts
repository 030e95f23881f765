import { defineActions, storing } from '../defineActions';

export interface FieldOptions {
  fieldOptions?: readonly { id: string; label: string }[];
}
export interface StoreState {
  regionOption: FieldOptions;
  districtOption: FieldOptions;
}
export const INITIAL_STATE: StoreState = { regionOption: {}, districtOption: {} };

const setters = {
  setRegionFieldOption: (regionOption: FieldOptions, districtOption: FieldOptions) => ({
    regionOption,
    districtOption,
  }),
} satisfies Record<string, (...args: never[]) => Partial<StoreState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  resetAllState: () => ({}),
  getRegionFieldOption: () => ({}),
});
export default creators;
export const StoreTypes = types;

export const reducer = reducerOf(INITIAL_STATE, { ...storing(setters), RESET_ALL_STATE: () => INITIAL_STATE });
