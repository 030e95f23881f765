import { StyleSheet, Text } from 'react-native';
import { Image } from '@/components/kit/image';
import { useUnavailableProductImage } from '@/components/kit/image/useUnavailableProductImage';
import { PolyfillNativeFeedback } from '@/components/kit/PolyfillNativeFeedback';
import { palette, textStyles } from '@/components/theme';
import type { CategoryNode } from '@/services/category/records';
import { TestIds, testID } from '@/utils/testIds';
import type { ListingOpener } from './createListingOpener';

interface Props extends Pick<CategoryNode, 'categoryCode' | 'name' | 'hotBrands' | 'configJson'> {
  navToCategories: ListingOpener;
  /** The URL of its image. */
  url?: string;
}

/** A third-level category with its image. */
export const RenderCategory = ({ navToCategories, categoryCode, name, url, hotBrands, configJson }: Props) => {
  const unavailable = useUnavailableProductImage();
  return (
    <PolyfillNativeFeedback
      {...testID(TestIds.viewSubCategoryItem)}
      accessibilityLabel={name}
      onPress={() => navToCategories(categoryCode, 2, hotBrands, configJson, url)}
      style={styles.tile}
    >
      <Image source={url ? { uri: url } : unavailable} resizeMode="contain" style={styles.picture} />
      <Text {...testID(TestIds.txtSubCategoryItem)} numberOfLines={3} maxFontSizeMultiplier={1.2} style={styles.name}>
        {name}
      </Text>
    </PolyfillNativeFeedback>
  );
};

const styles = StyleSheet.create({
  tile: { width: '100%', maxWidth: 100, minHeight: 134, alignItems: 'center' },
  picture: { width: 72, height: 72 },
  name: {
    ...textStyles.caption,
    marginTop: 8,
    textAlign: 'center',
    color: palette.text,
  },
});
