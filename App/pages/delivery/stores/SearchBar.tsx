import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { SearchField } from '@/components/search/SearchField';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { SelectInput } from '@/components/wheel/SelectInput';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RegionDistrictMap } from '@/services/delivery/records';
import type { StoreArea } from './useStoreDistricts';

interface SearchProps {
  onSearch: (text: string) => void;
  /** Opens the filters. */
  onClickFilter?: () => void;
  /** The number of active filters. */
  filterCount?: number;
}

/** Debounce (ms) of the search while typing. */
const TYPING_DELAY = 500;

function SearchDistrict({ onSearch, onClickFilter, filterCount = 0 }: SearchProps) {
  const [typed, setTyped] = useState('');
  const [hasFocus, setFocus] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => onSearch(typed), TYPING_DELAY);
    return () => clearTimeout(timer);
  }, [typed, onSearch]);
  return (
    <View style={[styles.search, hasFocus && styles.active]}>
      <Image source={Images.searchWithNoBg} color={palette.brand} style={styles.icon} />
      <SearchField
        placeholder={I18n.t('delivery.searchStore')}
        value={typed}
        onChangeText={setTyped}
        onFocus={() => setFocus(true)}
        onBlur={() => setFocus(false)}
        onSubmitEditing={() => onSearch(typed)}
        maxLength={100}
        style={styles.input}
      />
      {onClickFilter && (
        <Touchable onPress={onClickFilter} style={styles.filter}>
          <Text style={textStyles.link}>
            {I18n.t('search.filter')}
            {filterCount > 0 && ` (${filterCount})`}
          </Text>
          <Image source={Images.filter} color={palette.brand} style={styles.icon} />
        </Touchable>
      )}
    </View>
  );
}

interface Props extends Partial<SearchProps> {
  /** The regions with their districts. */
  places: RegionDistrictMap;
  place?: StoreArea;
  onPlaceChange: (place: StoreArea) => void;
}

/** Finds stores by region and district, and also by text if `onSearch` is given. */
export function SearchBar({ places, place = {}, onPlaceChange, onSearch, ...filter }: Props) {
  const { region, district } = place;
  const renderSelect = (
    name: string,
    options: readonly string[] = [],
    value: string | undefined,
    choose: (label?: string) => void,
  ) => (
    <SelectInput
      accessibilityLabel={name}
      // The field's own name, as the first option, clears the choice.
      data={options.length ? [name, ...options] : options}
      value={value ?? name}
      searchStore
      whenDataChangeNeedUpdateValue={false}
      onChange={([label]) => {
        const chosen = label === name ? undefined : label;
        if (chosen !== value) choose(chosen);
      }}
      style={styles.select}
      disable={!options.length}
      textStyle={[textStyles.body, !options.length && styles.off]}
    />
  );
  return (
    <View style={styles.bar}>
      {onSearch && <SearchDistrict onSearch={onSearch} {...filter} />}
      <View style={styles.places}>
        {renderSelect(I18n.t('storeLocator.Region'), Object.keys(places), region, (next) =>
          onPlaceChange({ region: next }),
        )}
        {renderSelect(I18n.t('storeLocator.District'), region ? places[region] : [], district, (next) =>
          onPlaceChange({ region, district: next }),
        )}
      </View>
    </View>
  );
}

const HEIGHT = 44;
const pillStyle = { height: HEIGHT, borderRadius: HEIGHT / 2, borderWidth: 1, borderColor: palette.line } as const;
const styles = StyleSheet.create({
  bar: { ...centeredColumn, gap: 10, padding: 16 },
  search: {
    ...pillStyle,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    backgroundColor: palette.card,
  },
  icon: { width: 20, height: 20 },
  active: { borderColor: palette.active, boxShadow: `0 0 0 1px ${palette.active}` },
  input: { flex: 1, paddingHorizontal: 0, backgroundColor: palette.card },
  filter: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: '100%',
    paddingLeft: 10,
    borderLeftWidth: 1,
    borderColor: palette.line,
  },
  places: { flexDirection: 'row', gap: 10 },
  off: { color: palette.faded },
  select: { ...pillStyle, flex: 1, paddingHorizontal: 14, backgroundColor: palette.card },
});
