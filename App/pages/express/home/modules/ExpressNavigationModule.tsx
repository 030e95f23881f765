import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { localizedLink } from '@/custom-module/home/ImgItem';
import { localizedText } from '@/custom-module/products/links';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { ModuleItem } from '@/services/home/records';
import { TestIds, testID } from '@/utils/testIds';
import type { ExpressModuleProps } from './props';

const MAX_ITEMS = 9;
const ALL = 'all';

/** A tile has one code, though other modules' items have lists of them. */
const codeOf = ({ categoryCodes }: ModuleItem) => categoryCodes?.toString();

/** Tiles for some categories, and one for all of them. */
export default function ExpressNavigationModule({ data, lang }: ExpressModuleProps) {
  // The main tabs have a "Category" screen, too. With this navigation object, the one of the express shop opens.
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { itemList = [] } = data.config ?? {};
  if (itemList.length === 0) return null;

  const openCategory = (item: ModuleItem) => {
    const link = localizedLink(lang, item.targetConfigV2);
    const categoryCode = codeOf(item) || link?.params?.categoryCode;
    if (categoryCode === ALL) navigation.navigate('Category');
    else if (categoryCode) navigation.navigate('ExpressProductListScreen', { categoryCode });
    else if (link) handleModuleLink(link);
  };
  const tiles: readonly ModuleItem[] = [...itemList.slice(0, MAX_ITEMS), { categoryCodes: [ALL] }];
  return (
    <View style={styles.module}>
      <View style={styles.grid}>
        {tiles.map((item, index) => {
          const isAll = codeOf(item) === ALL;
          return (
            <Touchable
              key={index}
              {...testID(
                isAll
                  ? TestIds.deliveryExpressModeButtonHomeNavigationViewAll
                  : TestIds.deliveryExpressModeButtonHomeNavigationIcon,
              )}
              onPress={() => openCategory(item)}
              style={styles.tile}
            >
              <Image
                source={isAll ? Images.navigation_module_view_all : { uri: localizedText(item.uri, lang) }}
                resizeMode="contain"
                style={styles.icon}
              />
              <Text numberOfLines={2} maxFontSizeMultiplier={1.1} style={styles.label}>
                {isAll ? I18n.t('express.navigationModuleViewAll') : localizedText(item.text, lang)}
              </Text>
            </Touchable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  module: { marginTop: 16, paddingHorizontal: 14, paddingBottom: 16, backgroundColor: palette.card },
  grid: { ...centeredColumn, flexDirection: 'row', flexWrap: 'wrap' },
  tile: { width: '20%', alignItems: 'center', gap: 4, paddingTop: 16 },
  icon: { width: 64, height: 64 },
  label: { ...textStyles.caption, textAlign: 'center', color: palette.text },
});
