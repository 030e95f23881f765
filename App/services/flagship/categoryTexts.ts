import { DeviceStore } from '@/platform/storage';
import { CategoryApi } from '@/services/category/CategoryApi';
import { commerceLanguage } from '@/services/http/language';

const ALL = '1';

/** Fallbacks for an empty answer. */
export const CategoriesMultiAPI = JSON.stringify({ data: { categories: [{ code: ALL, allSubcategories: [] }] } });
export const CategoriesTitleAPI = JSON.stringify({ data: { code: ALL } });

interface Options {
  /** "EN"; any other value means Chinese. By default, the app's language is used. */
  lang?: string;
}

const requestCategories = () => CategoryApi.getMultiCategories(ALL);
function requestTitle({ lang }: Options = {}) {
  const wanted = lang === 'EN' ? 'en_hk' : 'zh_hk';
  return CategoryApi.setCategoriesTitle(undefined, ALL, lang ? wanted : commerceLanguage());
}

const textOf = (answer: object | undefined, fallback: string) =>
  answer && Object.keys(answer).length > 0 ? JSON.stringify(answer) : fallback;

/** Doesn't wait for the device's storage, and ignores its failures. */
const saveAnswer = (key: string, answer: object) =>
  void DeviceStore.setItem(key, JSON.stringify(answer)).catch(() => {});

/** All categories as JSON, or undefined if the request fails. */
export const getFlagshipPLPCategoriesData = () =>
  requestCategories().then(
    (answer) => textOf(answer, CategoriesMultiAPI),
    () => undefined,
  );
export const setFlagshipPLPCategoriesData = async () => saveAnswer('categoriesData', await requestCategories());

/** The record of the root category as JSON, or undefined if the request fails. */
export const getFlagshipCategoriesTitleData = (options?: Options) =>
  requestTitle(options).then(
    (answer) => textOf(answer, CategoriesTitleAPI),
    () => undefined,
  );
export const setFlagshipCategoriesTitleData = async (options?: Options) =>
  saveAnswer('categoriesTitleData', await requestTitle(options));
