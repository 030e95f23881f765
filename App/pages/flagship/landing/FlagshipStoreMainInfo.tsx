/*
 * Builds the top of a store's page: an optional background image under a dark gradient, then the
 * logo, name, tags and description, and below them the main banners. Each part is left out if the
 * store has no data for it, so the header can also be rendered before the store is known.
 * Description and Banners keep their own state, the expanded text and the current banner, while
 * everything else follows from the props.
 */
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { Platform, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useMaxCharacters } from '@/components/promotions/ExpandableText';
import { font, palette, blackAlpha, featureColors, textStyles, whiteAlpha } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import BannerCarousel from '@/custom-module/home/carousel/BannerCarousel';
import { I18n, inLanguage } from '@/i18n';
import type { Store } from '@/services/flagship/records';
import type { RootState } from '@/store/reducers';
import { mediaUrl } from '@/utils/cart/products';
import type { StoreComponent } from '@/utils/flagship/storePage';
import { TestIds, testID } from '@/utils/testIds';
import { openStoreBanner } from '../banners';
import type { StoreContent } from '../useFlagshipStore';
import { StoreTags } from './StoreTags';

/** A supplier's logo is part of the response, as a JPEG unless it is marked as a PNG. */
function logoOf({ logo, logoUrl }: Store) {
  // The logo within the response takes precedence. The URL is used if that logo is missing or
  // empty.
  if (!logo) return mediaUrl(logoUrl);
  // A marked PNG is already a complete data URI and is used as it is. Any other value is taken as
  // bare base64 data, which an image can't load without the prefix.
  return logo.startsWith('data:image/png;base64') ? logo : `data:image/jpeg;base64,${logo}`;
}

/**
 * Shortens a long text and adds a button that switches between the short and the whole version.
 * With a limit of 100, a text of 130 characters shows its first 100 and "...", while one of
 * exactly 100 is shown whole and without a button.
 */
function Description({ text = '' }: { text?: string }) {
  const [isWhole, setWhole] = useState(false);
  const limit = useMaxCharacters({ en: 100, zt: 52 });
  // Returning null, rather than an empty text, keeps the column from adding a gap for it. The
  // hooks have to run before this.
  if (!text) return null;
  return (
    <Text style={styles.text}>
      {isWhole || text.length <= limit ? text : `${text.slice(0, limit)}...`}
      {text.length > limit && ' '}
      {text.length > limit && (
        // Within a text, TalkBack only reaches links.
        <Text
          role={Platform.OS === 'android' ? 'link' : 'button'}
          onPress={() => setWhole(!isWhole)}
          style={styles.more}
        >
          {I18n.t(isWhole ? 'flagshipStore.descriptionCloseButton' : 'flagshipStore.descriptionMoreButton')}
        </Text>
      )}
    </Text>
  );
}

/**
 * The carousel reports its position through setActiveIndexFunc, and the dots below it are drawn
 * from that index. Pictures and labels are passed as two lists in the order of the banners, so an
 * index from the carousel fits all of them. A banner without a picture gets an empty string
 * instead of being dropped, which would shift the indexes after it.
 */
function Banners({ banners }: { banners: readonly StoreComponent[] }) {
  const navigation = useAppNavigation();
  // The button for all deals needs an explicit true. While the configuration is missing, it stays
  // hidden.
  const hasDeals = useSelector(({ base }: RootState) => base.buConfig?.SYSTEM_CONFIG?.IS_UPFRONT_DEAL_ENABLED === true);
  // With a single banner no dots are drawn, but the index is still kept.
  const [currentIndex, setCurrentIndex] = useState(0);
  // Tells the carousel whether this page is the one in front.
  const isFocused = useIsFocused();
  return (
    <View>
      <View {...testID(TestIds.btnFlagshipstoreComponentsFlagshipstoremaininfoPressable1)}>
        <BannerCarousel
          carouselData={banners.map(({ picture }) => mediaUrl(picture) ?? '')}
          labels={banners.map(({ title, name }) => title ?? name ?? '')}
          lang={inLanguage({ en: 'en', zt: 'zt' })}
          itemOnPressFunc={(index) => banners[index] && openStoreBanner(banners[index], index)}
          setActiveIndexFunc={setCurrentIndex}
          isFocused={isFocused}
        />
      </View>
      {banners.length > 1 && (
        <View style={styles.dots}>
          {banners.map((banner, index) => (
            <View key={banner.uid} style={[styles.dot, index === currentIndex && styles.front]} />
          ))}
        </View>
      )}
      {hasDeals && (
        <Touchable
          {...testID(TestIds.btnFlagshipstoreComponentsFlagshipstoremaininfoPressable2)}
          visibleSize={28}
          onPress={() => navigation.singlePush('NewPromotionIndex', { items: {} })}
          style={styles.deals}
        >
          <Text style={styles.dealsText}>{I18n.t('promotion.allDeals')}</Text>
        </Touchable>
      )}
    </View>
  );
}

/** The header of a store's page, with the store's own images. */
export function FlagshipStoreMainInfo({
  store = {},
  background,
  main,
}: Pick<StoreContent, 'store' | 'background' | 'main'>) {
  // Worked out first because the light plate behind the logo must also disappear if there is no
  // logo.
  const logo = logoOf(store);
  return (
    <View style={styles.head}>
      {!!background && (
        <>
          <Image source={{ uri: mediaUrl(background) }} resizeMode="cover" style={StyleSheet.absoluteFill} />
          <GradientBackground colors={[blackAlpha(0.4), blackAlpha(0.8)]} style={StyleSheet.absoluteFill} />
        </>
      )}
      <View style={styles.texts}>
        {!!logo && (
          <View style={styles.plate}>
            <Image source={{ uri: logo }} resizeMode="contain" style={styles.logo} />
          </View>
        )}
        {!!store.name && (
          <Text role="heading" style={styles.name}>
            {store.name}
          </Text>
        )}
        <StoreTags badge={store.badge} />
        <Description text={store.description} />
      </View>
      {main.length > 0 && <Banners banners={main} />}
    </View>
  );
}

/**
 * The background image fills head absolutely, and overflow cuts off what would stick out. In the
 * list of styles front comes after dot, so it replaces the width of 6 with 16 and the faint colour
 * with the full one, and keeps the height and radius.
 */
const styles = StyleSheet.create({
  head: { gap: 16, paddingVertical: 20, overflow: 'hidden', backgroundColor: featureColors.flagship.ground },
  texts: { ...centeredColumn, alignItems: 'center', gap: 10, paddingHorizontal: 20 },
  plate: { padding: 6, borderRadius: 8, backgroundColor: palette.card },
  logo: { width: 120, height: 72 },
  name: { ...textStyles.title, textAlign: 'center', color: palette.onDark },
  text: { ...textStyles.body, textAlign: 'center', color: palette.onDark },
  more: { ...font('Roboto-Medium'), textDecorationLine: 'underline' },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6, marginTop: 10 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: whiteAlpha(0.5) },
  front: { width: 16, backgroundColor: palette.onDark },
  deals: {
    position: 'absolute',
    right: 0,
    bottom: 28,
    paddingVertical: 4,
    paddingLeft: 12,
    paddingRight: 8,
    borderTopLeftRadius: 14,
    borderBottomLeftRadius: 14,
    backgroundColor: palette.accent,
  },
  dealsText: textStyles.tag,
});
