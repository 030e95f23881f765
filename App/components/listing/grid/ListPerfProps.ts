import type { FlatListProps } from 'react-native';

/** Render settings for a long `FlatList`, which does not recycle its rows as the product grid does. */
export const getFlatListPerfProps = <Item>(overrides: Partial<FlatListProps<Item>> = {}) => ({
  removeClippedSubviews: true,
  windowSize: 7,
  maxToRenderPerBatch: 10,
  initialNumToRender: 8,
  updateCellsBatchingPeriod: 50,
  ...overrides,
});
