/*
 * Shows a panel with an optional heading and a scrolling row of store cards. Items without a name
 * and a banner in the current language are dropped first, then the row is cut to its maximum. The
 * heading and the cards share one function for opening links, which resolves the language and
 * ignores incomplete links.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { StoreCard } from '@/components/flagship/StoreCard';
import { ArrowForWard } from '@/components/icons/arrows';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { LocalizedLink, ModuleItem, ModuleLanguage } from '@/services/home/records';
import { getLocalized } from '@/utils/home/moduleConfig';
import type { CustomModuleProps } from '../props';

const MAX_STORES = 6;

/**
 * Builds a new link from the content type and the value, so other fields of the configured link,
 * such as its label, don't reach the router. The optional origin is merged into the params;
 * spreading undefined adds nothing.
 */
function openLink(links: LocalizedLink | undefined, lang: ModuleLanguage, from?: { routeFrom: string }) {
  // The empty object keeps the destructuring from throwing when there is no link for this
  // language.
  const { contentType, value } = getLocalized(links, lang)?.params ?? {};
  if (contentType && value) handleModuleLink({ params: { contentType, value, ...from } });
}

function Store({ item, lang }: { item: ModuleItem; lang: ModuleLanguage }) {
  // The pictures of the sub-brands are resolved per language too. An item without sub-brands
  // passes undefined instead of an empty list.
  const { title, icon, uri, subBrand, targetConfigV2 } = item;
  return (
    <StoreCard
      name={getLocalized(title, lang)}
      banner={getLocalized(uri, lang)}
      logo={getLocalized(icon, lang)}
      brands={subBrand?.map((brand) => getLocalized(brand.uri, lang))}
      onPress={() => openLink(targetConfigV2, lang)}
      bannerHeight={68}
      style={styles.store}
    />
  );
}

/** Flagship stores, each with the brands that it sells. */
export default function FlagshipStoreModule({ config, lang }: Pick<CustomModuleProps, 'config' | 'lang'>) {
  const { itemList, title, targetConfigV2 } = config;
  // Either a title or a banner is enough to keep a store. Filtering comes before the cut to six,
  // so an empty item doesn't use up a place: of eight items with one empty, seven remain and six
  // are shown.
  const stores = itemList.filter((item) => getLocalized(item.title, lang) || getLocalized(item.uri, lang));
  // Without stores the heading is left out as well, even if it has a name and a link.
  if (stores.length === 0) return null;
  const name = getLocalized(title, lang);
  // The heading needs a name to appear, and its link is the one that adds an origin to the params.
  // A heading with an incomplete link is still drawn, but pressing it has no effect.
  return (
    <View style={styles.module}>
      {!!name && (
        <Touchable
          accessibilityLabel={name}
          onPress={() => openLink(targetConfigV2, lang, { routeFrom: 'Homepage' })}
          style={styles.header}
        >
          <Text numberOfLines={1} style={styles.title}>
            {name}
          </Text>
          <ArrowForWard type="min" color={palette.brand} style={styles.arrow} />
        </Touchable>
      )}
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.stores}>
        {stores.slice(0, MAX_STORES).map((item, index) => (
          <Store key={index} item={item} lang={lang} />
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * Rounded corners and a margin on the left side alone let the panel run on to the right edge.
 */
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
  title: { ...textStyles.heading, flex: 1, color: palette.brand },
  stores: { gap: 10, paddingLeft: 10, paddingRight: 16 },
  store: { width: 326, height: 164 },
  arrow: { width: 20, height: 20 },
});
