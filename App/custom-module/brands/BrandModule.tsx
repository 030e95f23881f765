/*
 * Draws a scrolling row of brand logos in tiles of equal width. The language selects both the
 * picture and the link of a tile, and a tap passes the link's brand code and label to the
 * navigation. The start position, the item layout and the tile's margins all rest on one width, so
 * they have to change together.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { HorizontalGoodsList } from '@/components/product/row/HorizontalGoodsList';
import { palette, featureColors, textStyles } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { ModuleItem } from '@/services/home/records';
import { getLocalized } from '@/utils/home/moduleConfig';
import type { CustomModuleProps } from '../props';

/**
 * The room one tile takes: 10 left margin + 96 width + (116 - 106 = 10) right margin. Offsets in
 * the list are multiples of this sum, so the tile's style has to keep adding up to it.
 */
const WIDTH = 116;

/**
 * Declared outside the module so that the list's footer keeps one component type; a function
 * created during render would be mounted anew each time.
 */
const AllBrands = () => (
  <Touchable
    onPress={() => NavigationService.push('SelectAllBrands', { searchForBrandDetail: 'Y' })}
    style={styles.all}
  >
    <Text style={styles.label}>{I18n.t('allBrands')}</Text>
  </Touchable>
);

/** Logos that open their brands, followed by a link to all brands. */
export function BrandModule({ config: { itemList, style }, lang }: CustomModuleProps) {
  // Serves as the list's width and decides whether the tiles overflow it. In a pane of 400 this is
  // 360: three tiles (348) start at index 0, four (464) start at index 1.
  const width = usePaneWidth() - 40;
  const renderTile = ({ targetConfigV2, uri }: ModuleItem) => {
    const link = getLocalized(targetConfigV2, lang);
    const openBrand = () => {
      // Without params or a brand code the tap does nothing, though the logo is still shown.
      if (link?.params && link.brandCode)
        NavigationService.navigate('PromotionBrand', { brandCode: link.brandCode, name: link.label });
    };
    return (
      <Touchable
        role="link"
        accessibilityLabel={link?.label}
        pressedOpacity={1}
        onPress={openBrand}
        style={[styles.tile, { borderRadius: style.borderRadius }]}
      >
        <Image source={{ uri: getLocalized(uri, lang) }} resizeMode="contain" style={styles.logo} />
      </Touchable>
    );
  };
  return (
    <View style={styles.box}>
      <HorizontalGoodsList
        data={itemList}
        renderItem={({ item }) => renderTile(item)}
        ItemSeparatorComponent={undefined}
        // The shop wants this row to start at its second brand. A row that can't scroll would never render the first.
        initialScrollIndex={itemList.length * WIDTH > width ? 1 : 0}
        getItemLayout={(_, index) => ({ length: WIDTH, offset: index * WIDTH, index })}
        ListFooterComponent={AllBrands}
        style={{ width }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', marginBottom: 16, backgroundColor: palette.card },
  tile: {
    width: 96,
    height: 65,
    marginLeft: 10,
    marginRight: WIDTH - 106,
    marginVertical: 12,
    overflow: 'hidden',
    backgroundColor: palette.card,
  },
  logo: { width: '100%', height: '100%' },
  all: { height: 89, justifyContent: 'center', paddingHorizontal: 12 },
  label: { ...textStyles.label, color: featureColors.home.allBrands },
});
