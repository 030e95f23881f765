import { expect, it } from 'vitest';
import type { CustomModuleConfig } from '@/services/home/records';
import CustomModuleActions, { INITIAL_STATE, reducer, type CustomModuleState } from './slice';

const stateAfter = (state: CustomModuleState, ...actions: { type: string }[]) => actions.reduce(reducer, state);
const links = (...times: number[]): CustomModuleConfig[] => [
  { id: 'quickLinkButtonModule', config: { itemList: times.map((modifiedTime) => ({ modifiedTime })) } },
];

it.each<[string, CustomModuleConfig[] | undefined, CustomModuleConfig[] | undefined, boolean]>([
  ['not on the first visit', [], links(1), false],
  ['not when nothing has changed', links(1, 2), links(1, 2), false],
  ['when a link has changed', links(1, 2), links(1, 3), true],
  ['when a link was added', links(1), links(1, 2), true],
  ['not when a link was removed', links(1, 2), links(1), false],
  ['not when there are none left', links(1), undefined, false],
])('detects changed quick links: %s', (_, before, now, isNew) => {
  const state = { ...INITIAL_STATE, quickLinkConfig: before };
  expect(stateAfter(state, CustomModuleActions.setCustomConfig([], now)).isQuickLinkConfigUpdated).toBe(isNew);
});

it('merges an advertisement into the previous one, and keeps that if there is no new one', () => {
  const { setFullScreenAd, setFullScreenAdVisible, setMyaccBannerAd } = CustomModuleActions;
  const state = stateAfter(
    INITIAL_STATE,
    setFullScreenAdVisible(false),
    setFullScreenAd({ image: 'a', id: '1' }),
    setFullScreenAd({ image: 'b' }),
    setMyaccBannerAd({ image: 'c' }),
    setMyaccBannerAd(undefined),
  );
  expect([state.fullScreenAd, state.myaccBannerAd]).toEqual([{ visible: false, image: 'b', id: '1' }, { image: 'c' }]);
});

it('merges the brands advertised in a category, without duplicates', () => {
  const bid = (page_category: string, page_type_code: string, ...item_codes: string[]) => ({
    adm: { page_category, page_type_code, item_codes },
  });
  const answer = CustomModuleActions.setSubCategoryMaterialData([
    bid('SubCategoryHotBrand', '01', 'a', 'b'),
    bid('SubCategoryBanner', '01'),
    bid('SubCategoryHotBrand', '01', 'c'),
    bid('SubCategoryHotBrand', '02', 'd'),
  ]);
  const state = stateAfter(INITIAL_STATE, answer, answer);
  expect(state.subCategoryHotBrands?.['01']?.adm?.item_codes).toEqual(['a', 'b', 'c']);
  expect([Object.keys(state.subCategoryHotBrands ?? {}), Object.keys(state.subCategoryBanners ?? {})]).toEqual([
    ['01', '02'],
    ['01'],
  ]);
});

it('unescapes the server’s texts, and keeps them when the state is reset', () => {
  const texts = { a: 'one\\ntwo', b: ['say \\"hi\\"', 1, null], c: 'C:\\temp' };
  const state = stateAfter(
    { ...INITIAL_STATE, homePageNumber: 3 },
    CustomModuleActions.setAppTranslation(texts),
    CustomModuleActions.resetAllState(),
  );
  expect([state.appTranslation, state.homePageNumber]).toEqual([
    { a: 'one\ntwo', b: ['say "hi"', 1, null], c: 'C:\\temp' },
    0,
  ]);
});
