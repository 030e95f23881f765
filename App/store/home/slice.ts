import { defineActions, storing } from '../defineActions';

type Record_ = Readonly<Record<string, unknown>>;
export interface CustomModuleState {
  homeConfig: readonly { pageLabelOrId?: string }[];
  homePageNumber: number;
  homeLoading: boolean;
  /** The server's texts in the app's language, by key. */
  appTranslation: Record_;
  latestOrderEligibleForAdditionalOrder?: { data?: unknown };
}
export const INITIAL_STATE: CustomModuleState = {
  homeConfig: [],
  homePageNumber: 0,
  homeLoading: false,
  appTranslation: {},
};

const setters = {
  setHomePageNumber: (homePageNumber = 0) => ({ homePageNumber, homeLoading: false }),
  setLatestOrderEligibleForAdditionalOrder: (data: { data?: unknown }) => ({
    latestOrderEligibleForAdditionalOrder: data,
  }),
} satisfies Record<string, (...args: never[]) => Partial<CustomModuleState>>;

const banner = (param?: Record_) => ({ param });
const { creators, types, reducerOf } = defineActions({
  ...setters,
  setAppTranslation: (data: Record_) => ({ data }),
  getCustomConfig: (configKey: string, isRefresh: boolean) => ({ configKey, isRefresh }),
  getTnc: (param: { lang: string }) => ({ param }),
  setMyaccBannerAd: banner,
  setPDPBannerAd: banner,
  setCheckoutProcessBannerAd: banner,
  setThankyouPageBannerAd: banner,
  setSectionBannerAd: banner,
  setPlpBannerAd: banner,
});
export default creators;
export const CustomModuleTypes = types;

const unescaped = (text: unknown) =>
  typeof text === 'string' ? text.replaceAll('\\n', '\n').replaceAll('\\"', '"') : text;

export const reducer = reducerOf(INITIAL_STATE, {
  ...storing(setters),
  SET_APP_TRANSLATION: (state, { data }) => ({
    ...state,
    appTranslation: Object.fromEntries(Object.entries(data).map(([key, text]) => [key, unescaped(text)])),
  }),
});
