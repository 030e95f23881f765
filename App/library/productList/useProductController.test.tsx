/*
 * Checks the card width for a card at the left edge and for one at neither edge.
 */
import { renderHook } from '@testing-library/react';
import { Dimensions } from 'react-native';
import { expect, it } from 'vitest';
import { useProductController } from '..';

it("divides the window's width among the columns", () => {
  const place = { columns: 2, itemLeftRightSpacing: 8, flatListPadding: { padding: 10 } };
  const width = (more: object) =>
    renderHook(() => useProductController({ ...place, ...more })).result.current.viewWidth;
  const half = Dimensions.get('window').width / 2;
  // The padding of 10 is joined by half the spacing, 4, or by all of it, 8.
  expect([width({ isLeftItem: true }), width({})]).toEqual([half - 14, half - 18]);
});
