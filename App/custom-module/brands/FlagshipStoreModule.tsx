import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { ArrowForWard } from '@/components/icons/arrows';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { LocalizedLink, ModuleItem, ModuleLanguage } from '@/services/home/records';
import { mediaUrl } from '@/utils/cart/products';
import { getLocalized } from '@/utils/home/moduleConfig';
import type { CustomModuleProps } from '../props';

const SHOWN = 6;

function open(links: LocalizedLink | undefined, lang: ModuleLanguage, from?: { routeFrom: string }) {
  const { contentType, value } = getLocalized(links, lang)?.params ?? {};
  if (contentType && value) handleModuleLink({ params: { contentType, value, ...from } });
}

function Store({ item, lang }: { item: ModuleItem; lang: ModuleLanguage }) {
  const { title, icon, uri, subBrand = [], targetConfigV2 } = item;
  const name = getLocalized(title, lang);
  return (
    <Touchable accessibilityLabel={name} onPress={() => open(targetConfigV2, lang)} style={styles.store}>
      <Image
        source={{ uri: mediaUrl(getLocalized(uri, lang)) }}
        defaultSource={Images.emptyBannerPlaceholder}
        style={styles.banner}
      />
      <View style={styles.facts}>
        <View style={styles.logo}>
          <Image
            source={{ uri: mediaUrl(getLocalized(icon, lang)) }}
            defaultSource={Images.emptyBrandPlaceholder}
            resizeMode="contain"
            style={styles.logoPicture}
          />
        </View>
        <View style={styles.names}>
          <View style={styles.line}>
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            <ArrowForWard type="min" thin color={palette.text} style={styles.arrow} />
          </View>
          <View style={styles.brands}>
            {subBrand.map((brand, index) => (
              <Image
                key={index}
                source={{ uri: mediaUrl(getLocalized(brand.uri, lang)) }}
                defaultSource={Images.emptyBrandPlaceholder}
                resizeMode="contain"
                style={styles.brand}
              />
            ))}
          </View>
        </View>
      </View>
    </Touchable>
  );
}

/** Stores within the shop, each with the brands that it sells. */
export default function FlagshipStoreModule({ config, lang }: Pick<CustomModuleProps, 'config' | 'lang'>) {
  const { itemList, title, targetConfigV2 } = config;
  const stores = itemList.filter((item) => getLocalized(item.title, lang) || getLocalized(item.uri, lang));
  if (stores.length === 0) return null;
  const name = getLocalized(title, lang);
  return (
    <View style={styles.module}>
      {!!name && (
        <Touchable
          accessibilityLabel={name}
          onPress={() => open(targetConfigV2, lang, { routeFrom: 'Homepage' })}
          style={styles.header}
        >
          <Text numberOfLines={1} style={[styles.name, styles.title]}>
            {name}
          </Text>
          <ArrowForWard type="min" color={palette.brand} style={styles.arrow} />
        </Touchable>
      )}
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.stores}>
        {stores.slice(0, SHOWN).map((item, index) => (
          <Store key={index} item={item} lang={lang} />
        ))}
      </ScrollView>
    </View>
  );
}

const edge = { borderWidth: 1, borderColor: palette.line };
const styles = StyleSheet.create({
  module: {
    gap: 16,
    marginBottom: 16,
    marginLeft: 10,
    paddingVertical: 16,
    borderTopLeftRadius: 12,
    borderBottomLeftRadius: 12,
    backgroundColor: palette.card,
  },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 16 },
  title: { ...textStyles.heading, color: palette.brand },
  stores: { gap: 10, paddingLeft: 10, paddingRight: 16 },
  store: { ...edge, width: 326, height: 164, overflow: 'hidden', borderRadius: 11, backgroundColor: palette.card },
  banner: { width: 326, height: 68 },
  facts: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 10 },
  logo: { ...edge, overflow: 'hidden', borderRadius: 7, backgroundColor: palette.card },
  logoPicture: { width: 105, height: 62 },
  names: { flex: 1, height: 64, justifyContent: 'space-between' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { ...textStyles.subheading, flex: 1, color: palette.brand },
  arrow: { width: 20, height: 20 },
  brands: { flexDirection: 'row', gap: 8, overflow: 'hidden' },
  brand: { ...edge, width: 43, height: 26, borderRadius: 4 },
});
