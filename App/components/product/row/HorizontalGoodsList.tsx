import { FlatList, useWindowDimensions, View, type FlatListProps } from 'react-native';

const Separator = () => <View style={{ width: 8 }} />;

/** A row of cards that scrolls horizontally. It is remounted when the width of the window changes. */
export function HorizontalGoodsList<Item extends object>(props: FlatListProps<Item>) {
  const { width } = useWindowDimensions();
  return (
    <FlatList
      keyExtractor={(item, index) => `HorizontalGoodsList-${index}-${(item as { code?: string }).code}`}
      ItemSeparatorComponent={Separator}
      horizontal
      showsHorizontalScrollIndicator={false}
      initialNumToRender={Math.ceil(width / 130)}
      maxToRenderPerBatch={2}
      windowSize={3}
      {...props}
      key={`hgl-${width}`}
      extraData={width}
    />
  );
}
