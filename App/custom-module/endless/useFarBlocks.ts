import { startTransition, useCallback, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import type { Stretch } from '@/components/home/PageScroll';
import type { ProductRow } from '@/utils/listing/rows';

/** So many lines are drawn, and given up, together. */
const LINES = 3;
/** So many screens away lines are drawn again, and given up. Between the two they stay as they are. */
const DRAWN = 1.5;
const GIVEN_UP = 2.5;

type Block<Cell> = readonly ProductRow<Cell>[];

export function blocksOf<Cell>(lines: Block<Cell>) {
  const count = Math.ceil(lines.length / LINES);
  return Array.from({ length: count }, (_, block) => lines.slice(block * LINES, (block + 1) * LINES));
}

/**
 * Finds out which blocks of a long list are far away, and how high they were. A block is known by its last line, which is
 * another one when lines have joined or when the window has become wider.
 */
export function useFarBlocks<Cell>(blocks: readonly Block<Cell>[]) {
  const [heights] = useState(() => new WeakMap<object, number>());
  const [far, setFar] = useState<ReadonlySet<number>>(new Set());
  const measured = (block: Block<Cell>) => heights.get(block.at(-1) ?? block);
  const usual = blocks.map(measured).find(Boolean) ?? 0;
  const heightOf = (block: Block<Cell>) => measured(block) ?? (usual * block.length) / LINES;

  const look = ({ from, to }: Stretch) => {
    const screen = to - from;
    let top = 0;
    const next = blocks.flatMap((block, index) => {
      const start = top;
      top += heightOf(block);
      const distance = Math.max(from - top, start - to) / screen;
      const isFar = far.has(index) ? distance > DRAWN : distance > GIVEN_UP && measured(block) !== undefined;
      return isFar ? [index] : [];
    });
    if (next.length !== far.size || next.some((index) => !far.has(index))) startTransition(() => setFar(new Set(next)));
  };
  const measure = useCallback(
    (block: Block<Cell>, { nativeEvent: { layout } }: LayoutChangeEvent) => {
      const last = block.at(-1);
      // A page that is hidden has no height.
      if (last && layout.height) heights.set(last, layout.height);
    },
    [heights],
  );
  return { far, heightOf, look, measure };
}
