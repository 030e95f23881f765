/*
 * Lays a dimmed layer with a list of categories over its parent. The first row is a header that
 * closes the list, and the rows after it report the tapped category through onPress. Back also
 * calls hide. Choosing a category does not close the list by itself, so the parent has to do that
 * in onPress.
 */
import { FlatList, StyleSheet, Text, View, type ListRenderItemInfo } from 'react-native';
import { ArrowUp } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { useCloseOnBack } from '@/components/kit/useCloseOnBack';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { FacetValue } from '@/services/product/records';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  data: readonly FacetValue[];
  hide: () => void;
  onPress: (category: FacetValue) => void;
}

/**
 * Marks the extra row placed in front of the data. No category may use this code, or its row would
 * act as the header.
 */
const HEADER = 'categoryHeader';
/**
 * Defined outside the component so that its identity is the same on each render and the separators
 * are not mounted anew.
 */
const Line = () => <View style={styles.line} />;

/** The categories of the results, shown on top of the products. */
export function CategoryModal({ data, hide, onPress }: Props) {
  useCloseOnBack(hide);
  const renderCategory = ({ item }: ListRenderItemInfo<FacetValue>) => {
    // The header row has no selected value, so the default keeps it unmarked. A category without a
    // count reads as 'Shoes (0)'.
    const { code, name, count, selected = false } = item;
    const isHeader = code === HEADER;
    return (
      <Touchable
        {...testID(TestIds.btnSearchComponentsSearchlistmodalTouchableOpacity1)}
        role={isHeader ? 'button' : 'checkbox'}
        aria-expanded={isHeader || undefined}
        aria-checked={isHeader ? undefined : selected}
        onPress={() => (isHeader ? hide() : onPress(item))}
        style={[styles.row, selected && styles.selected]}
      >
        <Text numberOfLines={1} style={[styles.name, isHeader && styles.quiet, selected && styles.marked]}>
          {isHeader ? name : `${name} (${count ?? 0})`}
        </Text>
        {isHeader && <ArrowUp thin type="min" color={palette.quietText} />}
      </Touchable>
    );
  };
  return (
    <View style={styles.layer}>
      <FlatList
        data={[{ code: HEADER, name: I18n.t('search.category') }, ...data]}
        keyExtractor={({ code }, index) => code ?? `${index}`}
        renderItem={renderCategory}
        ItemSeparatorComponent={Line}
        style={styles.list}
      />
    </View>
  );
}

/**
 * Unselected rows have a left border in the card's colour, so selecting one only recolours the
 * border and the text does not shift.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: blackAlpha(0.5) },
  list: { flexGrow: 0, width: '100%', maxHeight: '80%', backgroundColor: palette.card },
  line: { height: 1, backgroundColor: palette.line },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    height: 48,
    paddingHorizontal: 16,
    borderLeftWidth: 4,
    borderLeftColor: palette.card,
  },
  selected: { borderLeftColor: palette.brand },
  name: { ...textStyles.body, flex: 1 },
  quiet: { color: palette.quietText },
  marked: { color: palette.brand },
});
