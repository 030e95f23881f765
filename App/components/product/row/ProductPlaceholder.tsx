import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import type { CardSize } from './ProductRow';

interface Props {
  card: CardSize;
  /** For a grid, which has placeholders for six products. By default, there is one row. */
  columns?: number;
}

/**
 * How long (ms) to wait for products. A failed search does not report back, and its placeholder must not stay forever.
 */
const TIMEOUT = 15_000;
const IN_GRID = 6;
/** Enough for the widest window. */
const IN_ROW = 8;

/** Whether something has taken so long that it is unlikely to arrive. */
export function useHasTimedOut(isAwaited = true) {
  const [isOver, setIsOver] = useState(false);
  useEffect(() => {
    if (!isAwaited) return undefined;
    const timer = setTimeout(() => setIsOver(true), TIMEOUT);
    return () => clearTimeout(timer);
  }, [isAwaited]);
  return isAwaited && isOver;
}

/** A placeholder for products that are still loading. */
export function ProductPlaceholder({ card: { width, minHeight, imageSize }, columns }: Props) {
  if (useHasTimedOut()) return null;
  const block = columns
    ? { width: `${100 / columns}%` as const, height: minHeight, padding: 10 }
    : { width, height: minHeight, padding: (width - imageSize) / 2 };
  return (
    <View style={columns ? styles.grid : styles.row}>
      <SkeletonBlocks
        count={columns ? IN_GRID : IN_ROW}
        containerStyle={[styles.cards, columns ? styles.wrapped : styles.spaced]}
        blockStyle={block}
        itemsStyles={[{ ...styles.bar, height: imageSize }, styles.name, styles.unit, styles.price]}
      />
    </View>
  );
}

const bar = { marginBottom: 8, borderRadius: 8 };
const styles = StyleSheet.create({
  row: { overflow: 'hidden', paddingHorizontal: 4 },
  grid: { paddingHorizontal: 2 },
  cards: { flexDirection: 'row' },
  spaced: { gap: 8 },
  wrapped: { flexWrap: 'wrap', rowGap: 10 },
  bar,
  name: { ...bar, height: 32 },
  unit: { ...bar, width: '50%', height: 12 },
  price: { ...bar, width: '60%', height: 20 },
});
