import { startTransition, use, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { View, type ImageStyle } from 'react-native';
import { PageScroll, type Stretch } from '@/components/home/PageScroll';
import { ProductLine, type Cell } from '@/components/listing/grid/ProductLine';
import type { ProductRow } from '@/utils/listing/rows';

/** So many lines are drawn, and given up, together. */
const LINES = 3;
/** So many screens away blocks are drawn again, and given up. Between the two they stay as they are. */
const DRAWN = 1.5;
const GIVEN_UP = 2;
/** A list that is shown again begins with so many blocks. */
const AT_FIRST = 3;

const PLACE = { isMainScreen: true };

interface Props {
  lines: readonly ProductRow<Cell>[];
  columns: number;
  cardWidth: number;
  imageStyle: ImageStyle;
}

/** The lines of a long list. Of those that are far away only the height stays, so that nothing moves. */
export function ProductBlocks({ lines, columns, cardWidth, imageStyle }: Props) {
  const blocks = Array.from({ length: Math.ceil(lines.length / LINES) }, (_, block) => block);
  const [far, setFar] = useState<ReadonlySet<number>>(() => new Set(blocks.slice(AT_FIRST)));
  const [heights] = useState(() => new Map<number, number>());
  const heightOf = (block: number) => heights.get(block) ?? heights.values().next().value ?? 0;

  const follow = useEffectEvent(({ from, to }: Stretch) => {
    let bottom = 0;
    const next = blocks.filter((block) => {
      const top = bottom;
      bottom += heightOf(block);
      const screens = Math.max(from - bottom, top - to) / (to - from);
      return far.has(block) ? screens > DRAWN : screens > GIVEN_UP && heights.has(block);
    });
    if (next.length !== far.size || next.some((block) => !far.has(block))) startTransition(() => setFar(new Set(next)));
  });
  const listen = use(PageScroll);
  useEffect(() => listen((stretch) => follow(stretch)), [listen]);

  // In a window of another width they are taken to be as high as the others, until they are drawn again.
  const forget = useEffectEvent(() => far.forEach((block) => heights.delete(block)));
  useLayoutEffect(() => forget(), [cardWidth]);

  return blocks.map((block) =>
    far.has(block) ? (
      <View key={block} style={{ height: heightOf(block) }} />
    ) : (
      <View
        key={block}
        onLayout={({ nativeEvent: { layout } }) => {
          // A page that is hidden has no height.
          if (layout.height) heights.set(block, layout.height);
        }}
      >
        {lines.slice(block * LINES, (block + 1) * LINES).map((row) => (
          <ProductLine key={row.start} row={row} columns={columns} imageStyle={imageStyle} place={PLACE} />
        ))}
      </View>
    ),
  );
}
