/*
 * Draws categories as chips, either singly with CategoryTag or as a scrolling bar that can mark
 * the current one. The bar holds no selection of its own: a tap reports the category to the
 * parent, and the mark moves when the parent passes a new code.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Tag from '@/components/kit/Tag';
import { palette } from '@/components/theme';
import type { StoreCategory } from '@/services/flagship/storeProducts';

interface TagProps {
  /**
   * Name and count are enough to draw a chip. The code matters only to the caller, as key and for
   * comparison.
   */
  category: Pick<StoreCategory, 'name' | 'count'>;
  /** Whether the list shows this category. Undefined if a tap opens another page. */
  isSelected?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * The caller's style comes last and so overrides the colours of a selected chip too.
 */
export const CategoryTag = ({ category: { name, count }, isSelected, onPress, style }: TagProps) => (
  <Tag
    label={name}
    count={count}
    active={isSelected}
    onPress={onPress}
    style={[styles.tag, isSelected && styles.selected, style]}
  />
);

interface BarProps {
  /**
   * The codes are used as keys, so they must differ.
   */
  categoryFilter: readonly StoreCategory[];
  /** The category that the list shows. Undefined if a tap opens another page. */
  currentCategoryCode?: string;
  onCategoryFilterTagPress: (category: StoreCategory) => void;
  /** Shown before the first category. */
  ListHeaderComponent?: ReactNode;
  style?: StyleProp<ViewStyle>;
  tagStyle?: StyleProp<ViewStyle>;
}

/**
 * Without a current code, isSelected stays undefined for every chip, rather than false. With the
 * code "a", chip "a" gets true and the others false. The comparison is with undefined, so an empty
 * code still counts as a selection.
 */
export const FlagshipCategoryTagBar = (props: BarProps) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    style={[styles.bar, props.style]}
    contentContainerStyle={styles.content}
  >
    {props.ListHeaderComponent}
    {props.categoryFilter.map((category) => (
      <CategoryTag
        key={category.code}
        category={category}
        isSelected={props.currentCategoryCode === undefined ? undefined : props.currentCategoryCode === category.code}
        onPress={() => props.onCategoryFilterTagPress(category)}
        style={props.tagStyle}
      />
    ))}
  </ScrollView>
);

/**
 * The bar is 48 high and centres chips of 32, which leaves 8 above and below them. Without
 * flexGrow: 0 the ScrollView could take up free height.
 */
const styles = StyleSheet.create({
  bar: { flexGrow: 0, height: 48 },
  content: { alignItems: 'center', gap: 8, paddingHorizontal: 10 },
  tag: {
    height: 32,
    marginRight: 0,
    marginBottom: 0,
    paddingHorizontal: 12,
    borderColor: palette.card,
    borderRadius: 16,
    backgroundColor: palette.card,
  },
  selected: { borderColor: palette.accent, backgroundColor: palette.accent },
});
