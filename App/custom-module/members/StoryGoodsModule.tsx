import { useEffect, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { ArrowRight } from '@/components/icons/ArrowRight';
import { Image, ImageSizeLoader } from '@/components/kit/image';
import { toAbsoluteUrl } from '@/components/kit/image/url';
import { Touchable } from '@/components/kit/Touchable';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import { GoodsCard } from '@/components/product/GoodsCard';
import { useHasTimedOut } from '@/components/product/row/ProductPlaceholder';
import { font, palette, featureColors, textStyles } from '@/components/theme';
import { isDualPaneLayout } from '@/components/theme/ResponsiveLayout';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import SearchActions from '@/store/search/slice';
import { getLocalized } from '@/utils/home/moduleConfig';
import { withLanguageParams, reportModuleBannerTap } from '../products/links';
import type { CustomModuleProps } from '../props';
import { useProductsOnFocus } from '../useProductsOnFocus';

const MAX_PRODUCTS = 3;
const LOGO = 40;

/** The width of a logo with the height `LOGO`; 0 until its own size is known. */
function useLogoWidth(uri?: string) {
  const [size, setSize] = useState({ uri: '', width: 0 });
  useEffect(() => {
    if (!uri) return undefined;
    return ImageSizeLoader(toAbsoluteUrl(uri), ({ w, h }) => setSize({ uri, width: h > 0 ? (w * LOGO) / h : 0 }));
  }, [uri]);
  return size.uri === uri ? size.width : 0;
}

/** A product in one line, with its stepper. */
export const StoryGoodsCard = ({ data, index }: { data: Product; index: number }) => (
  <GoodsCard
    data={data}
    index={index}
    horizontal
    isHideMark
    hideUnit
    hideRatingSalesPerPeriod
    containerStyle={styles.product}
    imageStyle={styles.picture}
    detailsStyle={styles.details}
    nameStyle={styles.name}
    numberStepStyle={styles.stepper}
  />
);

/** Reserves space until the products have loaded, so that the modules below do not shift. */
const StoryPlaceholder = ({ count }: { count: number }) =>
  !useHasTimedOut() && (
    <SkeletonBlocks
      count={count}
      blockStyle={styles.awaited}
      itemsStyles={[
        [styles.picture, styles.bar],
        [styles.awaitedName, styles.bar],
      ]}
    />
  );

/** A large banner with a story, and three products that belong to it. */
export default function StoryGoodsModule(props: CustomModuleProps) {
  const { config, lang } = props;
  const { uri, icon, text, altText, productCodes = [], targetConfigV2 } = config;
  const isWide = isDualPaneLayout(useWindowDimensions().width);
  const banner = getLocalized(uri, lang);
  const logo = getLocalized(icon, lang);
  const logoWidth = useLogoWidth(logo);
  const localizedText = getLocalized(text, lang);
  const link = getLocalized(targetConfigV2, lang);
  const label = getLocalized(altText, lang) || localizedText || link?.label;
  const { load, products } = useProductsOnFocus(props, (show, onFailure) => {
    if (!productCodes.length) return;
    AppStore.dispatch(
      SearchActions.searchProductList(
        0,
        MAX_PRODUCTS,
        productCodes.join(' '),
        (found) => show(found.products ?? []),
        false,
        {
          fields: 'PRODUCT_CAROUSEL',
          filterOOS: true,
        },
        undefined,
        undefined,
        onFailure,
      ),
    );
  });
  function openLink() {
    if (!link) return;
    reportModuleBannerTap(link, 'storyproductbanner');
    config.handle(withLanguageParams(link, lang));
  }

  if (!banner && !localizedText && !products?.length) return null;
  return (
    <View style={[styles.card, isWide && styles.wide]}>
      {!!banner && (
        <Touchable role="link" accessibilityLabel={label} onPress={openLink} style={isWide && styles.half}>
          <Image source={{ uri: banner }} resizeMode="cover" style={isWide ? StyleSheet.absoluteFill : styles.banner} />
        </Touchable>
      )}
      <View style={[styles.story, isWide && styles.half]}>
        {!!logo && <Image source={{ uri: logo }} resizeMode="contain" style={{ width: logoWidth, height: LOGO }} />}
        {link && (
          <Touchable role="link" accessibilityLabel={label} onPress={openLink} style={styles.arrow}>
            <ArrowRight type="max" color={featureColors.home.arrow} />
          </Touchable>
        )}
        {!!localizedText && <Text style={styles.text}>{localizedText}</Text>}
        {load > 0 && products === undefined && (
          <StoryPlaceholder key={load} count={Math.min(productCodes.length, MAX_PRODUCTS)} />
        )}
        {products?.slice(0, MAX_PRODUCTS).map((product, index) => (
          <StoryGoodsCard key={`item-${index}`} data={product} index={index} />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    marginHorizontal: 10,
    marginBottom: 16,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  wide: { flexDirection: 'row' },
  half: { flex: 1 },
  banner: { width: '100%', aspectRatio: 1.7130434782608697 },
  story: { paddingTop: 16, paddingHorizontal: 16, paddingBottom: 24 },
  arrow: {
    position: 'absolute',
    top: 9,
    right: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: { ...textStyles.body, lineHeight: 18, marginTop: 16, paddingRight: 28 },
  product: { minHeight: 72, marginTop: 16 },
  picture: { width: 70, height: 72 },
  details: { paddingVertical: 0 },
  name: font('Roboto-Medium'),
  stepper: { right: 0, bottom: 22 },
  // As high as a product whose name fits on one line.
  awaited: { flexDirection: 'row', alignItems: 'center', gap: 10, height: 80, marginTop: 16 },
  awaitedName: { flex: 1, height: 40 },
  bar: { borderRadius: 8 },
});
