import { use, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { View, type ImageStyle } from 'react-native';
import { PageScrollContext, type VisibleRange } from '@/components/home/PageScrollContext';
import { GridRow, type Cell } from '@/components/listing/grid/GridRow';
import type { ProductRow } from '@/utils/listing/rows';

/** Lines per block. A block is rendered and removed as a whole. */
const LINES = 2;
/** The distances, in screens, at which a block is rendered again and removed. Between the two, it stays as it is. */
const RENDER_DISTANCE = 2;
const UNLOAD_DISTANCE = 2.5;
/** The number of blocks that are rendered at first when the list is shown again. */
const INITIAL_BLOCKS = 4;

interface Props {
  lines: readonly ProductRow<Cell>[];
  columns: number;
  cardWidth: number;
  imageStyle: ImageStyle;
}

/**
 * The lines of a long list. Lines that are far away are replaced by an empty space of the same height, so that nothing
 * moves.
 */
export function ProductBlocks({ lines, columns, cardWidth, imageStyle }: Props) {
  const blocks = Array.from({ length: Math.ceil(lines.length / LINES) }, (_, block) => block);
  const [distantBlocks, setDistantBlocks] = useState<ReadonlySet<number>>(() => new Set(blocks.slice(INITIAL_BLOCKS)));
  const [heights] = useState(() => new Map<number, number>());
  const heightOf = (block: number) => heights.get(block) ?? heights.values().next().value ?? 0;

  const visibleRange = useRef<VisibleRange>(undefined);
  /**
   * Renders the nearest missing block and removes all distant ones in the same step: during quick scrolling a block is
   * always missing, so removal can't wait until none is. Nor can it be a transition, because a scrolling page always
   * has something more urgent to render.
   */
  const updateVisibleBlocks = useEffectEvent(() => {
    if (!visibleRange.current) return;
    const { from, to } = visibleRange.current;
    let bottom = 0;
    const screens = blocks.map((block) => {
      const top = bottom;
      bottom += heightOf(block);
      return Math.max(from - bottom, top - to) / (to - from);
    });
    const distanceOf = (block: number) => screens[block] ?? 0;
    const [nextBlock] = [...distantBlocks]
      .filter((block) => distanceOf(block) <= RENDER_DISTANCE)
      .toSorted((a, b) => distanceOf(a) - distanceOf(b));
    const leftBlocks = blocks.filter(
      (block) => !distantBlocks.has(block) && distanceOf(block) > UNLOAD_DISTANCE && heights.has(block),
    );
    if (nextBlock === undefined && !leftBlocks.length) return;
    setDistantBlocks(new Set([...distantBlocks, ...leftBlocks].filter((block) => block !== nextBlock)));
  });
  useEffect(() => updateVisibleBlocks(), [distantBlocks]);
  const listen = use(PageScrollContext);
  useEffect(
    () =>
      listen((stretch) => {
        visibleRange.current = stretch;
        updateVisibleBlocks();
      }),
    [listen],
  );

  // When the window's width changes, removed blocks are assumed to be as high as the others until they are rendered
  // again.
  const forgetHeights = useEffectEvent(() => distantBlocks.forEach((block) => heights.delete(block)));
  useLayoutEffect(() => forgetHeights(), [cardWidth]);

  return blocks.map((block) =>
    distantBlocks.has(block) ? (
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
          <GridRow key={row.start} row={row} columns={columns} imageStyle={imageStyle} />
        ))}
      </View>
    ),
  );
}
