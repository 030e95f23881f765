import { StyleSheet } from 'react-native';

/** How the tiles of a row of banners are spaced. */
export const CollectionBannerStyles = StyleSheet.create({
  content: { flexGrow: 1, paddingHorizontal: 10 },
  separator: { width: 8 },
});
