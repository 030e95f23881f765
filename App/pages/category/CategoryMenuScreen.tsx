import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useDeferredValue, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { useExpressStore } from '@/components/express/useExpressStore';
import { ExpressModeHeader } from '@/components/header/ExpressModeHeader';
import MainHeader from '@/components/header/MainHeader';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { CategoryNode } from '@/services/category/records';
import AppStore from '@/store/AppStore';
import { isExpressNow } from '@/store/cart/selectors';
import CategoryActions from '@/store/category/slice';
import CustomModuleActions from '@/store/home/slice';
import type { RootState } from '@/store/reducers';
import { CategoryTabBar } from './CategoryTabBar';
import { KeepAlivePages } from './KeepAlivePages';
import { MenuSkeleton, TabsSkeleton } from './MenuSkeleton';
import { SubCategory } from './SubCategory';

const { dispatch } = AppStore;

const LIST_CATEGORY = { screen_class: 'list category', screen_name: 'list category', content_group: 'list category' };
const noCategories: readonly CategoryNode[] = [];

/** The departments that the configuration lists, or all if it lists none. */
function visibleCategories(categories: readonly CategoryNode[]) {
  const codes = FeatureFlags.getHybrisCategoryCodeList()
    .split(',')
    .map((code) => code.trim())
    .filter(Boolean);
  return codes.length
    ? categories.filter(({ categoryCode }) => categoryCode && codes.includes(categoryCode))
    : categories;
}

const groupCodes = (categories: readonly CategoryNode[]) => [
  ...new Set(
    categories.flatMap(({ subCategoryList = [] }) =>
      subCategoryList.flatMap(({ categoryCode }) => (categoryCode ? [categoryCode] : [])),
    ),
  ),
];

/** The shop's categories by department; in express mode, only those that can be delivered within the hour. */
export default function CategoryMenuScreen() {
  const isExpress = useIsExpress();
  const status = useSelector(({ category }: RootState) => (isExpress ? category.expressStatus : category.status));
  const all = useSelector(
    ({ category }: RootState) => (isExpress ? category.expressCategories : category.categories) ?? noCategories,
  );
  const categories = useMemo(() => visibleCategories(all), [all]);
  const [chosenPage, setCategoryPageNumber] = useState(0);
  // Another menu may have fewer departments.
  const categoryPageNumber = categories[chosenPage] ? chosenPage : 0;
  // Deferred, so that the tab responds at once even if its page is new and takes longer to render.
  const page = useDeferredValue(categoryPageNumber);

  useFocusEffect(
    useCallback(() => {
      UxcamService.setScreenTag(UxcamEventNames[isExpress ? 'Express_Category_Menu' : 'CATEGORY_MENU']);
      FAEventLogger.sendScreenViewEvent(LIST_CATEGORY);
    }, [isExpress]),
  );
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const loadedIn = useRef(lang);
  const hasExpressCart = useSelector(isExpressNow);
  const expressStore = useExpressStore();
  useEffect(() => {
    // The home page loads the menu, but the app can also be opened here.
    const isOtherLanguage = loadedIn.current !== undefined && loadedIn.current !== lang;
    dispatch(CategoryActions.getCategories(isOtherLanguage));
    if (isExpress && hasExpressCart) dispatch(CategoryActions.getExpressCategories());
    loadedIn.current = lang;
  }, [isExpress, hasExpressCart, expressStore, lang]);
  useEffect(() => {
    dispatch(CustomModuleActions.getMaterialSubCategoryBanner(groupCodes(categories)));
  }, [categories]);

  return (
    <View style={styles.screen}>
      {isExpress ? <ExpressModeHeader /> : <MainHeader comeFrom="Category" />}
      {status === 'loading' ? (
        <>
          <TabsSkeleton />
          <MenuSkeleton />
        </>
      ) : (
        <CategoryTabBar
          categories={categories}
          categoryPageNumber={categoryPageNumber}
          setCategoryPageNumber={setCategoryPageNumber}
        />
      )}
      {status === 'error' && (
        <NetErrorButton
          onPress={() =>
            dispatch(isExpress ? CategoryActions.getExpressCategories() : CategoryActions.getCategories(true))
          }
        />
      )}
      {status === 'done' && (
        <KeepAlivePages
          current={page}
          pages={categories.map(({ categoryCode, subCategoryList = noCategories }, index) => ({
            key: categoryCode ?? String(index),
            render: () => <SubCategory subCategoryList={subCategoryList} />,
          }))}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: palette.card } });
