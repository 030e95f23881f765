import type { BuConfig } from '@/services/base/records';
import { defineActions } from '../defineActions';

type Page = Readonly<Record<string, unknown>>;
export interface SearchState {
  cmsResponse?: Page;
}
export const INITIAL_STATE: SearchState = {};

const { creators, types, reducerOf } = defineActions({
  getCmsResponse: () => ({}),
  getCmsResponseSuccess: ({ cmsResponse }: { cmsResponse: Page }) => ({ cmsResponse }),
  getCmsResponseByPage: (payload: { cacheKey: string; pageLabelOrId: string; lang: string }) => payload,
  clearPromotionDayReminderCms: () => ({}),
  getHotKeywords: () => ({}),
  getTopTenKeywords: (data: BuConfig) => ({ data }),
});
export default creators;
export const SearchTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  GET_CMS_RESPONSE_SUCCESS: (state, { cmsResponse }) => ({ ...state, cmsResponse }),
});
