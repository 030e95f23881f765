/*
 * Shows one brand in either of two forms: a checkbox for choosing brands, or a link to the brand.
 * Both have the same fixed height and pass the whole brand to `onPress`, so one handler can serve
 * a whole list.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CheckBox } from '@/components/kit/CheckBox';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { BRAND_ROW_HEIGHT, type BrandListEntry } from '@/utils/brands/brandList';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  brand: BrandListEntry;
  /** Whether it is ticked. If undefined, the row links to the brand's page. */
  checked?: boolean;
  /**
   * Pass the same function at each render, or the memoized rows all render again.
   */
  onPress: (brand: BrandListEntry) => void;
}

/** Memoized, because a quick scroll renders hundreds of them. */
export const BrandListRow = memo(function BrandListRow({ brand, checked, onPress }: Props) {
  const { name, url } = brand;
  // Brands without a code haven't loaded yet.
  const disabled = !brand.brandCode;
  const logo = goodCardSize(url);
  // Without a logo this is false rather than an empty string, which React Native can't render
  // outside a Text.
  const picture = !!logo && <Image source={{ uri: logo }} resizeMode="contain" style={styles.logo} />;
  // Compared with undefined because false means an unticked box, not a link.
  if (checked !== undefined)
    return (
      <View style={styles.row}>
        <CheckBox
          checked={checked}
          name={name}
          disabled={disabled}
          change={() => onPress(brand)}
          wrapStyle={styles.box}
          labelStyle={textStyles.body}
        />
        {picture}
      </View>
    );
  return (
    <Touchable
      {...testID(TestIds.btnSelectallbrandsPageTouchableOpacity1)}
      role="link"
      accessibilityLabel={name}
      disabled={disabled}
      // The rows are close together.
      hitSlop={0}
      onPress={() => onPress(brand)}
      style={styles.row}
    >
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      {picture}
    </Touchable>
  );
});

/**
 * `LetterList` computes its scroll offsets from `BRAND_ROW_HEIGHT`, so content must not stretch a
 * row. The right padding of 48 keeps logos clear of the alphabet strip, which is 14 + 17 + 6 = 37
 * wide.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: BRAND_ROW_HEIGHT,
    paddingLeft: 16,
    paddingRight: 48,
    borderBottomWidth: 1,
    borderBottomColor: palette.fill,
  },
  box: { flex: 1, width: undefined, height: BRAND_ROW_HEIGHT, marginBottom: 0 },
  name: { ...textStyles.body, flex: 1 },
  logo: { width: 50, height: BRAND_ROW_HEIGHT - 4 },
});
