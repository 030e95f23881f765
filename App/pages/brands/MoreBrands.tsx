import { useMemo, useState } from 'react';
import { untick, useFacetList } from '@/components/filters/panel/useFacetList';
import { PickerFrame, ResetLink } from '@/components/filters/PickerFrame';
import { I18n } from '@/i18n';
import { brandListOf, withName } from '@/utils/brands/brandList';
import { BrandRow } from './BrandRow';
import { LetterList } from './LetterList';

/** Digits share a letter. */
const headerOf = (name: string) => name.charAt(0).toUpperCase().replace(/\d/, '#');

/** The brands of a list, to be ticked for its filter panel. */
export default function MoreBrands() {
  const { options, toggle } = useFacetList('itemBrands');
  const [keyword, setKeyword] = useState('');
  const found = useMemo(() => {
    const brands = options.map(({ name = '' }, index) => ({ prefix: headerOf(name), code: String(index), name }));
    const sorted = brands.toSorted((a, b) => a.prefix.localeCompare(b.prefix) || a.name.localeCompare(b.name));
    return withName(brandListOf(sorted.map(({ prefix, ...brand }) => ({ prefix, brands: [brand] }))), keyword);
  }, [options, keyword]);
  return (
    <PickerFrame
      title={I18n.t('allBrands')}
      right={<ResetLink onPress={() => untick('itemBrands')} />}
      keyword={keyword}
      onSearch={setKeyword}
    >
      {found.brandList.length > 0 && (
        <LetterList
          key={keyword}
          list={found}
          renderBrand={(brand) => {
            const option = options[Number(brand.brandCode)] ?? {};
            return <BrandRow brand={brand} checked={option.checked === true} onPress={() => toggle(option)} />;
          }}
        />
      )}
    </PickerFrame>
  );
}
