import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { CategoryChips } from '@/components/listing/categories/CategoryChips';
import { CategoryDropdown } from '@/components/listing/categories/CategoryDropdown';
import { I18n } from '@/i18n';
import { categoryBarEntries, type CategoryBarEntry } from '@/utils/listing/categoryBar';
import CategoryBar from './CategoryBar';

interface Bars {
  /** Rendered above the products, and scrolls away with them. */
  categoryBar: ReactNode;
  /** Renders the bar that is pinned to the top once `categoryBar` has scrolled away. */
  renderCategoryBar: () => ReactNode;
}

interface Props {
  categories?: readonly CategoryBarEntry[];
  /** The code of the category whose products are shown. */
  current: string;
  /** The depth of `levelTwoCateCode` in the menu, from 0. */
  level: number;
  /** The parent of all these categories, with its image. */
  levelTwoCateCode: string;
  iconUrl?: string;
  isMainCategory?: boolean;
  showCategoryBar?: boolean;
  /** With 1, each category opens a new listing, from which Back returns to this one. */
  comeFromLevel?: number;
  /** The modules of the listed category, as JSON. */
  configJson?: string;
  fromBrandPage?: boolean;
  showWarning?: boolean;
  promotionName?: string;
  promotionDesc?: string;
  filter?: ReactNode;
  onChangeCategory: (categoryCode: string, level?: number, iconUrl?: string) => void;
  /** Renders the list. Its rows are unmounted during scrolling, so they must not hold the state of the dropdown. */
  children: (bars: Bars) => ReactNode;
}

/** Lets the shopper switch between categories around a list of products. */
export function CategoryBarWrap({
  categories,
  current,
  level,
  levelTwoCateCode,
  iconUrl,
  isMainCategory,
  showCategoryBar = true,
  comeFromLevel,
  configJson,
  fromBrandPage,
  onChangeCategory,
  children,
  ...above
}: Props) {
  const navigation = useAppNavigation();
  const [showDropdown, setShowDropdown] = useState(false);
  const listed = { categories, level, isMainCategory, levelTwoCateCode, iconUrl };
  const entries = showCategoryBar ? categoryBarEntries(listed, I18n.t('search.allItems')) : [];

  const chooseCategory = ({ categoryCode = '', ...entry }: CategoryBarEntry) => {
    setShowDropdown(false);
    if (comeFromLevel !== 1 || categoryCode === current)
      return onChangeCategory(categoryCode, entry.level, entry.iconUrl);
    navigation.singlePush('ProductListing', {
      categoryCode,
      level: entry.level,
      noAnimation: true,
      iconUrl: entry.iconUrl,
      configJson,
    });
  };
  const bar = { categories: entries, current, isMainCategory, onChangeCategory: chooseCategory };
  return (
    <View style={styles.list}>
      {children({
        categoryBar: <CategoryBar {...above} {...bar} />,
        renderCategoryBar: () =>
          entries.length > 0 && <CategoryChips {...bar} {...{ fromBrandPage, showDropdown, setShowDropdown }} />,
      })}
      {showDropdown && (
        <CategoryDropdown
          categories={entries}
          active={current}
          onPressTag={chooseCategory}
          onPressAll={() => setShowDropdown(false)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ list: { flex: 1, overflow: 'hidden' } });
