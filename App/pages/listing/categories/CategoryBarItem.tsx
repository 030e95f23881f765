import { StyleSheet, Text } from 'react-native';
import { Image } from '@/components/kit/image';
import { useUnavailableProductImage } from '@/components/kit/image/useUnavailableProductImage';
import { Touchable, type TouchableProps } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';

interface Props extends TouchableProps {
  name?: string;
  iconUrl?: string;
}

/** A category with its image. */
export default function CategoryBarItem({ name, iconUrl, style, ...touchable }: Props) {
  const unavailable = useUnavailableProductImage();
  return (
    <Touchable
      {...testID(TestIds.btnCategoryBar)}
      accessibilityLabel={name}
      {...touchable}
      style={[styles.tile, style]}
    >
      <Image source={iconUrl ? { uri: iconUrl } : unavailable} resizeMode="contain" style={styles.picture} />
      <Text numberOfLines={2} style={styles.name}>
        {name}
      </Text>
    </Touchable>
  );
}

export const CATEGORY_TILE_SIZE = { width: 106, height: 128 };
const styles = StyleSheet.create({
  tile: {
    width: CATEGORY_TILE_SIZE.width,
    minHeight: CATEGORY_TILE_SIZE.height,
    alignItems: 'center',
    paddingTop: 14,
    paddingBottom: 8,
    paddingHorizontal: 6,
    borderWidth: 2,
    borderColor: palette.card,
    borderRadius: 12,
    outlineOffset: -2,
    backgroundColor: palette.card,
  },
  picture: { width: 62, height: 62 },
  name: {
    ...textStyles.caption,
    marginTop: 6,
    lineHeight: 15,
    textAlign: 'center',
    color: palette.text,
  },
});
