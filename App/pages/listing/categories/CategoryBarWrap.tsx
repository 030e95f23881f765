import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { CategoryChips } from '@/components/listing/categories/CategoryChips';
import { CategoryDropdown } from '@/components/listing/categories/CategoryDropdown';
import { I18n } from '@/i18n';
import { categoryBarEntries, type CategoryBarEntry } from '@/utils/listing/categoryBar';
import CategoryBar from './CategoryBar';

interface Bars {
  /** Stands above the products, and scrolls away with them. */
  categoryBar: ReactNode;
  /** Takes its place on top of them. */
  renderCategoryBar: () => ReactNode;
}

interface Props {
  categories?: readonly CategoryBarEntry[];
  /** The code of the category whose products are shown. */
  current: string;
  /** How deep the listed category is in the menu, from 0. */
  level: number;
  /** The category that all of them belong to, with its picture. */
  levelTwoCateCode: string;
  iconUrl?: string;
  isMainCategory?: boolean;
  showCategoryBar?: boolean;
  /** 1 opens a listing for each category, from which Back leads here again. */
  comeFromLevel?: number;
  /** The listed category's modules, as a JSON text. */
  configJson?: string;
  fromBrandPage?: boolean;
  showWarning?: boolean;
  promotionName?: string;
  promotionDesc?: string;
  filter?: ReactNode;
  onChangeCategory: (categoryCode: string, level?: number, iconUrl?: string) => void;
  /** Draws the list. Its rows come and go, so they must not hold the state of what is open. */
  children: (bars: Bars) => ReactNode;
}

/** Lets the shopper go from category to category around a list of products. */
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

  const choose = ({ categoryCode = '', ...entry }: CategoryBarEntry) => {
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
  const bar = { categories: entries, current, isMainCategory, onChangeCategory: choose };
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
          onPressTag={choose}
          onPressAll={() => setShowDropdown(false)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ list: { flex: 1, overflow: 'hidden' } });
