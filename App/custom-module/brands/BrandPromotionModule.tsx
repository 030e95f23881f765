/*
 * Searches for the products of one promotion and shows them in a row behind a banner. The products
 * come from the shared tab hook, used here without any tabs of its own. The banner travels through
 * the same list as an extra first entry, so it scrolls with the cards, and it opens the promotion
 * through the handler in the config.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { HorizontalGoodsList } from '@/components/product/row/HorizontalGoodsList';
import { featureColors, textStyles } from '@/components/theme';
import type { Product } from '@/services/product/records';
import { getLocalized } from '@/utils/home/moduleConfig';
import { withLanguageParams, reportModuleBannerTap } from '../products/links';
import { searchProducts } from '../products/sources';
import { useProductTabs } from '../products/useProductTabs';
import type { CustomModuleProps } from '../props';
import { BrandPromotionGoodsCard } from './BrandPromotionGoodsCard';

/** The tall banner at the start of the row. */
function Banner({ config, lang }: CustomModuleProps) {
  const { uri, text, textColor = featureColors.black, backgroundColor, targetConfigV2, handle } = config;
  const link = getLocalized(targetConfigV2, lang);
  // The landing value alone decides whether the banner can be pressed and whether its caption is
  // drawn. Without it, the picture and the coloured strip remain, but the strip is empty.
  const isActive = Boolean(link?.landingRefValue);
  const caption = getLocalized(text, lang);
  const openPromotion = () => {
    // An active banner always has a link; testing the link as well lets the compiler narrow its
    // type for the calls below.
    if (!link || !isActive) return;
    // The tap is reported before the handler runs, with the link as configured; the language
    // parameters are added just for the handler.
    reportModuleBannerTap(link, 'brandpromotion');
    handle(withLanguageParams(link, lang));
  };
  return (
    <Touchable
      role="link"
      accessibilityLabel={caption}
      disabled={!isActive}
      onPress={openPromotion}
      style={styles.banner}
    >
      <Image source={{ uri: getLocalized(uri, lang) }} style={styles.picture} />
      <View style={[styles.strip, { backgroundColor }]}>
        {isActive && (
          <Text numberOfLines={2} style={[styles.caption, { color: textColor }]}>
            {caption}
          </Text>
        )}
      </View>
    </Touchable>
  );
}

/**
 * The banner key tells the two kinds of entry apart when the row is rendered, so the marker needs
 * no product fields.
 */
type Entry = Product | { banner: true };

/** A banner with its products beside it. Without products, the banner is not shown either. */
export function BrandPromotionModule(props: CustomModuleProps) {
  const { config } = props;
  const { shown } = useProductTabs(props, {
    followsLogin: false,
    load: (_, show) => searchProducts(config, show, { keepsOrder: false }),
  });
  // Covers both products that are still undefined and an empty result. It has to stay below the
  // hook, which must run on every render.
  if (!shown.products?.length) return null;
  return (
    <HorizontalGoodsList<Entry>
      data={[{ banner: true }, ...shown.products]}
      renderItem={({ item, index }) =>
        'banner' in item ? <Banner {...props} /> : <BrandPromotionGoodsCard data={item} positionIndex={index} />
      }
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

/**
 * The banner is as wide as a product card (149). Its strip gets the height that the row leaves
 * below the 308 high picture.
 */
const styles = StyleSheet.create({
  list: { marginBottom: 16 },
  content: { paddingHorizontal: 10 },
  banner: { width: 149, minHeight: 308, overflow: 'hidden', borderRadius: 12 },
  picture: { width: '100%', height: 308 },
  strip: { flex: 1, justifyContent: 'center' },
  caption: { ...textStyles.label, margin: 6, textAlign: 'center' },
});
