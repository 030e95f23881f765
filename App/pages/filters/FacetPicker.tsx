import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { FilterClickBox } from '@/components/filters/FilterClickBox';
import { toggle, untick, useFacetList } from '@/components/filters/panel/useFacetList';
import { PickerFrame, ResetLink } from '@/components/filters/PickerFrame';
import { I18n } from '@/i18n';

const PICKERS = {
  SelectAllCategories: { list: 'itemCategories', title: 'allCategories' },
  SelectAllOrigins: { list: 'itemOrigins', title: 'allOrigins' },
  SelectAllTypes: { list: 'itemTypes', title: 'allCategories' },
} as const;
const isPicker = (name: string): name is keyof typeof PICKERS => name in PICKERS;

/** Every value of one list of the filter panel. A tick counts at once. */
export default function FacetPicker() {
  const { name: route } = useRoute();
  const { list, title } = PICKERS[isPicker(route) ? route : 'SelectAllCategories'];
  const options = useFacetList(list);
  const [keyword, setKeyword] = useState('');
  const found = options.filter(({ name = '' }) => name.toLowerCase().includes(keyword.trim().toLowerCase()));
  return (
    <PickerFrame
      title={I18n.t(title)}
      right={<ResetLink onPress={() => untick(list)} />}
      keyword={keyword}
      onSearch={list === 'itemOrigins' ? undefined : setKeyword}
    >
      {found.length > 0 && (
        <FlatList
          data={found}
          keyExtractor={({ name, queryCode }) => `${queryCode} ${name}`}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.list}
          renderItem={({ item }) => (
            <FilterClickBox
              value={{ code: '', name: item.name ?? '', count: item.itemCount, isTicked: item.checked === true }}
              onTick={() => toggle(list, item)}
            />
          )}
        />
      )}
    </PickerFrame>
  );
}

const styles = StyleSheet.create({ list: { paddingHorizontal: 16, paddingBottom: 24 } });
