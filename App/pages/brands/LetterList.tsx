import { useEffect, useEffectEvent, useMemo, useRef, useState, type ReactElement } from 'react';
import { FlatList, StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { HEADING, ROW, brandRows, type BrandList, type BrandListEntry, type Row } from '@/utils/brands/brandList';
import { AlphaList } from './AlphaList';

interface Props {
  list: BrandList;
  /** Draws a brand as high as `ROW`. It is the same one as long as it draws the same. */
  renderBrand: (brand: BrandListEntry) => ReactElement;
  /** Called with the letter in view, and again when the list has changed. */
  alphaAccess?: (letter: number) => void;
}

/** Brands below their letters. Another list begins at its top when it comes with another key. */
export function LetterList({ list, renderBrand, alphaAccess }: Props) {
  const scroller = useRef<FlatList<Row>>(null);
  const [letter, setLetter] = useState(0);
  const { rows, offsets, headings, height } = useMemo(() => brandRows(list), [list]);
  const access = useEffectEvent((index: number) => alphaAccess?.(index));
  useEffect(() => access(letter), [letter, list]);
  // A change of the letter in view redraws no row.
  const scrolled = useMemo(
    () => (
      <FlatList
        ref={scroller}
        data={rows}
        keyExtractor={({ alpha, brand }, index) => (brand ? brand.brandCode || `${index}` : `letter ${alpha}`)}
        getItemLayout={(_, index) => ({
          index,
          length: rows[index]?.brand ? ROW : HEADING,
          offset: offsets[index] ?? 0,
        })}
        stickyHeaderIndices={headings}
        contentContainerStyle={styles.column}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        scrollEventThrottle={50}
        onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
          const top = headings.findLastIndex((at) => (offsets[at] ?? 0) <= contentOffset.y + 1);
          // The last letters never come to the top.
          const isAtEnd = contentOffset.y + layoutMeasurement.height >= height - 1;
          setLetter((before) => (isAtEnd && before > top ? before : Math.max(0, top)));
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
    height: HEADING,
    paddingHorizontal: 16,
    lineHeight: HEADING,
    backgroundColor: palette.fill,
  },
});
