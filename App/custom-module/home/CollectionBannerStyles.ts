import { StyleSheet } from 'react-native';

/** The spacing of a row of banners. */
export const CollectionBannerStyles = StyleSheet.create({
  content: { flexGrow: 1, paddingHorizontal: 10 },
  separator: { width: 8 },
});
