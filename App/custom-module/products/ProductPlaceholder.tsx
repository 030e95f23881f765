import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import type { CardSize } from './ProductRow';

/** How long (ms) products are waited for. A search that fails says nothing, and a box must not stay empty for ever. */
const PATIENCE = 15_000;
/** As many as the widest window shows. */
const CARDS = 8;

/** Keeps the place of products that are on their way. */
export function ProductPlaceholder({ card, count = CARDS }: { card: CardSize; count?: number }) {
  const [isOver, setIsOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsOver(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  if (isOver) return null;
  const { width, minHeight, picture } = card;
  return (
    <View style={styles.row}>
      <SkeletonBlocks
        count={count}
        containerStyle={styles.cards}
        blockStyle={{ width, height: minHeight, padding: (width - picture) / 2 }}
        itemsStyles={[{ ...styles.bar, height: picture }, styles.name, styles.unit, styles.price]}
      />
    </View>
  );
}

const bar = { marginBottom: 8, borderRadius: 8 };
const styles = StyleSheet.create({
  row: { overflow: 'hidden', paddingHorizontal: 4 },
  cards: { flexDirection: 'row', gap: 8 },
  bar,
  name: { ...bar, height: 32 },
  unit: { ...bar, width: '50%', height: 12 },
  price: { ...bar, width: '60%', height: 20 },
});
