/*
 * Checks what the category texts become when the request succeeds, gives an empty object or fails,
 * with spies standing in for the category API's methods.
 */
import { expect, it, vi } from 'vitest';
import { DeviceStore } from '@/platform/storage';
import { CategoryApi } from '@/services/category/CategoryApi';
import {
  CategoriesMultiAPI,
  getFlagshipCategoriesTitleData,
  getFlagshipPLPCategoriesData,
  setFlagshipPLPCategoriesData,
} from './categoryTexts';

it('keeps the saved categories when the request fails', async () => {
  const answer = { success: true, errorCode: 0, data: { categories: [{ code: 'C1' }] } };
  const getCategories = vi.spyOn(CategoryApi, 'getMultiCategories').mockResolvedValue(answer);
  await setFlagshipPLPCategoriesData();
  expect(await getFlagshipPLPCategoriesData()).toBe(JSON.stringify(answer));
  // An object without keys counts as no answer, so the getter returns the fallback instead of
  // "{}".
  getCategories.mockResolvedValue({} as typeof answer);
  expect(await getFlagshipPLPCategoriesData()).toBe(CategoriesMultiAPI);
  getCategories.mockRejectedValue(new Error('offline'));
  expect(await getFlagshipPLPCategoriesData()).toBeUndefined();
  // The setter rejects before it reaches the storage, so the text saved from the first answer
  // remains.
  await expect(setFlagshipPLPCategoriesData()).rejects.toThrow('offline');
  expect(await DeviceStore.getItem('categoriesData')).toBe(JSON.stringify(answer));
});

it('requests the title in the given language', async () => {
  // A rejection is enough here: the getter turns it into undefined, and the spy still records the
  // language as its third argument.
  const setTitle = vi.spyOn(CategoryApi, 'setCategoriesTitle').mockRejectedValue(new Error('offline'));
  for (const lang of ['EN', 'ZT']) await getFlagshipCategoriesTitleData({ lang });
  expect(setTitle.mock.calls.map((asked) => asked[2])).toEqual(['en_hk', 'zh_hk']);
});
