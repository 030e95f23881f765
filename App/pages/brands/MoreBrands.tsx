/*
 * Shows the brand options of the filter as a searchable checklist, grouped by first letter. Each
 * option's position in `options` travels through sorting and searching as the brand's code. That
 * position then leads back to the option, for its count and tick when a row is drawn and for the
 * change when it is tapped.
 */
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { CheckBoxK7 } from '@/components/filters/CheckBoxK7';
import { toggleFacetOption, clearFacetList, useFacetList } from '@/components/filters/panel/useFacetList';
import { PickerFrame, ResetLink } from '@/components/filters/PickerFrame';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import { brandListOf, BRAND_ROW_HEIGHT, filterBrandsByName, type BrandListEntry } from '@/utils/brands/brandList';
import { LetterList } from './LetterList';

/** Names that start with a digit share one heading. */
const headerOf = (name: string) => name.charAt(0).toUpperCase().replace(/\d/, '#');

/**
 * The position is looked up in the store's list at the time of the tap, so that list must have the
 * same order as `options`.
 */
const toggleBrand = (index: string) =>
  toggleFacetOption('itemBrands', AppStore.getState().itemFilter.itemBrands[Number(index)]);

/** All brands of a product list, with checkboxes for its filter panel. */
export default function MoreBrands() {
  const options = useFacetList('itemBrands');
  const [keyword, setKeyword] = useState('');
  const brandList = useMemo(() => {
    // For example, "7 Leaves" as the third option gets the prefix "#" and the code "2". The code
    // is taken before sorting, as positions change afterwards.
    const brands = options.map(({ name = '' }, index) => ({ prefix: headerOf(name), code: String(index), name }));
    // On phones, `localeCompare` creates a new collator for each call, which is slow on Android.
    const collator = new Intl.Collator();
    // Comparing prefixes first keeps brands with the same heading next to each other.
    const sorted = brands.toSorted((a, b) => collator.compare(a.prefix, b.prefix) || collator.compare(a.name, b.name));
    return filterBrandsByName(
      brandListOf(sorted.map(({ prefix, ...brand }) => ({ prefix, brands: [brand] }))),
      keyword,
    );
  }, [options, keyword]);
  // Renewed when the options change, so that rows show current ticks and counts, but not when a
  // keyword is typed.
  const renderBrand = useCallback(
    ({ brandCode: code, name }: BrandListEntry) => {
      const brand = options[Number(code)];
      return (
        <CheckBoxK7
          value={code}
          label={name}
          count={brand?.itemCount}
          active={brand?.checked}
          onPress={toggleBrand}
          style={styles.row}
        />
      );
    },
    [options],
  );
  return (
    <PickerFrame
      title={I18n.t('allBrands')}
      right={<ResetLink onPress={() => clearFacetList('itemBrands')} />}
      cameFrom="filter"
      onSearch={setKeyword}
      placeholder={I18n.t('searchBrands')}
    >
      {brandList.brandList.length > 0 && <LetterList key={keyword} list={brandList} renderBrand={renderBrand} />}
    </PickerFrame>
  );
}

const styles = StyleSheet.create({
  row: { height: BRAND_ROW_HEIGHT, marginBottom: 0, paddingLeft: 16, paddingRight: 48 },
});
