import { useEffect, useEffectEvent, useMemo, useRef, useState, type ReactElement } from 'react';
import { FlatList, StyleSheet, Text } from 'react-native';
import { closeOnDrag } from '@/components/keyboard/closeOnDrag';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import {
  BRAND_HEADING_HEIGHT,
  BRAND_ROW_HEIGHT,
  brandRows,
  type BrandList,
  type BrandListEntry,
  type Row,
} from '@/utils/brands/brandList';
import { AlphaList } from './AlphaList';

interface Props {
  list: BrandList;
  /** Renders a brand with the height `BRAND_ROW_HEIGHT`. Memoize it: a new function re-renders the whole list. */
  renderBrand: (brand: BrandListEntry) => ReactElement;
  /** Called with the index of the letter in view, and again when the list has changed. */
  alphaAccess?: (letter: number) => void;
}

/** Brands grouped by letter. A different `key` makes a new list start at its top. */
export function LetterList({ list, renderBrand, alphaAccess }: Props) {
  const scroller = useRef<FlatList<Row>>(null);
  const [letter, setLetter] = useState(0);
  const { rows, offsets, headings, height } = useMemo(() => brandRows(list), [list]);
  const access = useEffectEvent((index: number) => alphaAccess?.(index));
  useEffect(() => access(letter), [letter, list]);
  // Memoized, so that a change of the letter in view re-renders no row.
  const scrolled = useMemo(
    () => (
      <FlatList
        ref={scroller}
        data={rows}
        keyExtractor={({ alpha, brand }, index) => (brand ? brand.brandCode || `${index}` : `letter ${alpha}`)}
        getItemLayout={(_, index) => ({
          index,
          length: rows[index]?.brand ? BRAND_ROW_HEIGHT : BRAND_HEADING_HEIGHT,
          offset: offsets[index] ?? 0,
        })}
        stickyHeaderIndices={headings}
        contentContainerStyle={styles.column}
        keyboardShouldPersistTaps="handled"
        {...closeOnDrag}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
          const top = headings.findLastIndex((index) => (offsets[index] ?? 0) <= contentOffset.y + 1);
          // The last headings can't scroll to the top, so a letter chosen there stays selected.
          const isAtEnd = contentOffset.y + layoutMeasurement.height >= height - 1;
          setLetter((previous) => (isAtEnd && previous > top ? previous : Math.max(0, top)));
        }}
        renderItem={({ item: { alpha, brand } }) =>
          brand ? (
            renderBrand(brand)
          ) : (
            <Text role="heading" allowFontScaling={false} style={styles.letter}>
              {alpha}
            </Text>
          )
        }
      />
    ),
    [rows, offsets, headings, height, renderBrand],
  );
  return (
    <>
      {scrolled}
      <AlphaList
        alphaList={list.alphaList.map(({ alpha }) => alpha)}
        index={letter}
        setAlpha={(index) => {
          setLetter(index);
          scroller.current?.scrollToOffset({ offset: offsets[headings[index] ?? 0] ?? 0, animated: false });
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({
  column: centeredColumn,
  letter: {
    ...textStyles.tag,
    height: BRAND_HEADING_HEIGHT,
    paddingHorizontal: 16,
    lineHeight: BRAND_HEADING_HEIGHT,
    backgroundColor: palette.fill,
  },
});
