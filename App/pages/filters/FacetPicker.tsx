import { useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import {
  toggleFacetOption,
  clearFacetList,
  useFacetList,
  type FacetListKey,
} from '@/components/filters/panel/useFacetList';
import { PickerFrame, ResetLink } from '@/components/filters/PickerFrame';
import { CheckBox } from '@/components/kit/CheckBox';
import { textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n, type TextKey } from '@/i18n';
import type { ItemFilterOption } from '@/utils/listing/filterData';

interface Props {
  list: FacetListKey;
  title: TextKey;
  hasSearch?: boolean;
  /** Values that the panel's list doesn't have yet. */
  more?: readonly ItemFilterOption[];
  onEndReached?: () => void;
}

/** All values of one of the filter panel's lists. Ticking a value takes effect at once. */
export function FacetPicker({ list, title, hasSearch = false, more = [], onEndReached }: Props) {
  const options = useFacetList(list);
  const [keyword, setKeyword] = useState('');
  const knownNames = new Set(options.map(({ name }) => name));
  const visibleOptions = [...options, ...more.filter(({ name }) => !knownNames.has(name))].filter(({ name = '' }) =>
    name.toLowerCase().includes(keyword.trim().toLowerCase()),
  );
  return (
    <PickerFrame
      title={I18n.t(title)}
      right={<ResetLink onPress={() => clearFacetList(list)} />}
      onSearch={hasSearch ? setKeyword : undefined}
    >
      {visibleOptions.length > 0 && (
        <FlatList
          data={visibleOptions}
          keyExtractor={({ name, queryCode }) => `${queryCode} ${name}`}
          keyboardShouldPersistTaps="handled"
          onEndReached={onEndReached}
          contentContainerStyle={styles.list}
          renderItem={({ item }) => (
            <CheckBox
              name={item.itemCount ? `${item.name}(${item.itemCount})` : item.name}
              checked={item.checked}
              change={() => toggleFacetOption(list, item)}
              numberOfLines={null}
              wrapStyle={styles.row}
              labelStyle={textStyles.body}
            />
          )}
        />
      )}
    </PickerFrame>
  );
}

const styles = StyleSheet.create({
  list: { ...centeredColumn, paddingHorizontal: 16, paddingBottom: 24 },
  row: { minHeight: 40, marginBottom: 0 },
});
