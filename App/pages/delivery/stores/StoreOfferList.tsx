/*
 * Pages through the posters passed in the route's parameters, one large and all of them as a strip
 * of thumbnails. The index `active` is the only state: the arrows and thumbnails set it, and the
 * large poster, the highlighted frame and the strip's scroll position follow from it. Tapping the
 * poster or the hint below it hands all images and that index to the full-size page.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { ArrowBackShadow, ArrowForWardShadow } from '@/components/icons';
import EmptyList from '@/components/kit/EmptyList';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { TestIds, testID } from '@/utils/testIds';

/** Width of a thumbnail and its gap. */
const STEP = 140;

/** The posters of a store's offers. Each can be opened in full size. */
export default function StoreOfferList() {
  const { params } = useRoute<RouteProp<RouteParams, 'StoreOfferList'>>();
  const navigation = useAppNavigation();
  const [active, setActive] = useState(0);
  const strip = useRef<ComponentRef<typeof ScrollView>>(null);
  // Leaves the previous thumbnail in view on the left. Thumbnail i starts at 20 + i * STEP, so for
  // index 3 the strip scrolls to 300, where thumbnail 2 starts. The first two scroll to 0, which
  // keeps the strip's left padding visible. Without posters there is no strip, and the ref is
  // null.
  useEffect(() => strip.current?.scrollTo({ x: active < 2 ? 0 : 20 + (active - 1) * STEP }), [active]);

  // An offer without a poster becomes '' rather than being dropped, so indexes still match the
  // offers.
  const images = (params?.offers ?? []).map(({ posterImg = '' }) => posterImg);
  const enlargeImage = () => navigation.singlePush('GoodsDetailSwiperLarge', { images, index: active });
  // Adding the length keeps the remainder from going negative, as -1 % 3 is -1 in JavaScript. With
  // three posters, going back from 0 gives 2, and going forward from 2 gives 0.
  const turnPage = (offset: number) => setActive((active + offset + images.length) % images.length);
  // With a single poster, the arrows are dimmed but still take taps, which lead back to index 0.
  const hasOthers = images.length > 1;
  // A plain function rather than a component: a component defined in here would be a new type on
  // each render, and its button would be remounted and lose focus.
  const renderArrow = (name: string, Arrow: typeof ArrowBackShadow, offset: number, id?: string) => (
    <Touchable
      {...testID(id)}
      accessibilityLabel={name}
      onPress={() => turnPage(offset)}
      style={!hasOthers && styles.alone}
    >
      <Arrow color={palette.brand} />
    </Touchable>
  );
  // The arrows are rendered only when there are posters, so `turnPage` never divides by zero.
  return (
    <View style={styles.page}>
      <PrimaryHeader title={I18n.t('storeOffer')} theme="light" />
      {images.length === 0 ? (
        <EmptyList emptyWord={I18n.t('emptyList.noStoreOffer')} />
      ) : (
        <>
          <View style={styles.poster}>
            {renderArrow(I18n.t('storeOffer.previous'), ArrowBackShadow, -1)}
            <Touchable
              {...testID(TestIds.btnStoreofferStoreofferlistTouchableOpacity1)}
              accessibilityLabel={I18n.t('clickToSeeFullImage')}
              onPress={enlargeImage}
              style={styles.fill}
            >
              <Image source={{ uri: images[active] }} resizeMode="contain" style={styles.fill} />
            </Touchable>
            {renderArrow(
              I18n.t('storeOffer.next'),
              ArrowForWardShadow,
              1,
              TestIds.btnStoreofferStoreofferlistTouchableOpacity2,
            )}
          </View>
          <Touchable {...testID(TestIds.btnStoreofferStoreofferlistTouchableOpacity3)} onPress={enlargeImage}>
            <Text style={styles.hint}>{I18n.t('clickToSeeFullImage')}</Text>
          </Touchable>
          <ScrollView
            ref={strip}
            horizontal
            showsHorizontalScrollIndicator={false}
            style={styles.strip}
            contentContainerStyle={styles.thumbnails}
          >
            {images.map((uri, index) => (
              <Touchable
                {...testID(TestIds.btnStoreofferComponentsFooterswiperTouchableOpacity1)}
                key={uri}
                accessibilityLabel={I18n.t('accessibility_page_of', { n: index + 1, m: images.length })}
                aria-current={index === active}
                onPress={() => setActive(index)}
                style={[styles.frame, index === active && styles.current]}
              >
                <Image source={{ uri }} resizeMode="cover" style={styles.fill} />
              </Touchable>
            ))}
          </ScrollView>
        </>
      )}
    </View>
  );
}

/**
 * The frame's width of 120 and the gap of 20 add up to STEP, and the padding of 20 is the offset
 * in the scroll effect, so these have to change together. Each frame has a border in the card's
 * colour, so marking the current one changes a colour and moves nothing.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  poster: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4, padding: 5 },
  fill: { flex: 1, alignSelf: 'stretch' },
  alone: { opacity: 0.5 },
  hint: { ...textStyles.body, textAlign: 'center' },
  strip: { flexGrow: 0, marginVertical: 20 },
  thumbnails: { gap: 20, paddingHorizontal: 20 },
  frame: { width: 120, height: 82, borderWidth: 5, borderColor: palette.card },
  current: { borderColor: palette.accent },
});
