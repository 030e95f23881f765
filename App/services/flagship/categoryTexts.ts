import { DeviceStore } from '@/platform/storage';
import { CategoryApi } from '@/services/category/CategoryApi';
import { commerceLanguage } from '@/services/http/language';

const ALL = '1';

/** What stands in for an answer without content. */
export const CategoriesMultiAPI = JSON.stringify({ data: { categories: [{ code: ALL, allSubcategories: [] }] } });
export const CategoriesTitleAPI = JSON.stringify({ data: { code: ALL } });

interface Options {
  /** "EN", or any other for Chinese. Without one it is the app's own. */
  lang?: string;
}

const askCategories = () => CategoryApi.getMultiCategories(ALL);
const askTitle = ({ lang }: Options = {}) =>
  CategoryApi.setCategoriesTitle(undefined, ALL, lang ? (lang === 'EN' ? 'en_hk' : 'zh_hk') : commerceLanguage());

const textOf = (answer: object | undefined, fallback: string) =>
  answer && Object.keys(answer).length > 0 ? JSON.stringify(answer) : fallback;

/** Waits only for the request: if saving fails, it is requested again next time. */
const write = (key: string, answer: object) => void DeviceStore.setItem(key, JSON.stringify(answer)).catch(() => {});

/** All categories as JSON, or nothing when they cannot be loaded. */
export const getFlagshipPLPCategoriesData = () =>
  askCategories().then(
    (answer) => textOf(answer, CategoriesMultiAPI),
    () => undefined,
  );
export const setFlagshipPLPCategoriesData = async () => write('categoriesData', await askCategories());

/** The same for the record of the category that holds all others. */
export const getFlagshipCategoriesTitleData = (options?: Options) =>
  askTitle(options).then(
    (answer) => textOf(answer, CategoriesTitleAPI),
    () => undefined,
  );
export const setFlagshipCategoriesTitleData = async (options?: Options) =>
  write('categoriesTitleData', await askTitle(options));
