import type { FlatListProps } from 'react-native';

/** How far ahead a long list draws, where the rows are not used again as they are in the grid. */
export const getFlatListPerfProps = <Item>(overrides: Partial<FlatListProps<Item>> = {}) => ({
  removeClippedSubviews: true,
  windowSize: 7,
  maxToRenderPerBatch: 10,
  initialNumToRender: 8,
  updateCellsBatchingPeriod: 50,
  ...overrides,
});
