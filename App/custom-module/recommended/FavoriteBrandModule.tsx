import { useEffect, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ArrowRight } from '@/components/icons/ArrowRight';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { isDualPaneLayout } from '@/components/theme/ResponsiveLayout';
import { I18n } from '@/i18n';
import { type Favourites, loadFavouriteBrands } from '@/store/promotions/favouriteBrands';
import type { RootState } from '@/store/reducers';

const MAX_PRODUCTS = 6;

/** The brands that the shopper buys most, or that are most popular. They are removed when the member logs out. */
function useFavourites() {
  const isLogin = useSelector(({ base }: RootState) => Boolean(base.isLogin));
  const [favourites, setFavourites] = useState<Favourites>();
  useEffect(() => {
    let isWanted = true;
    const handleResult = (found?: Favourites) => {
      if (isWanted) setFavourites(found);
    };
    loadFavouriteBrands().then(handleResult, () => handleResult());
    return () => {
      isWanted = false;
      if (isLogin) setFavourites(undefined);
    };
  }, [isLogin]);
  return favourites;
}

const textsFor = (customer: string) => {
  if (!customer) return ['', ''];
  return customer === '-1'
    ? [I18n.t('home$.yourFavoriteBrandDefaultTitle'), I18n.t('home$.yourFavoriteBrandDefaultDescri')]
    : [I18n.t('home$.yourFavoriteBrandTitle'), I18n.t('home$.yourFavoriteBrandDescri')];
};

export default function FavoriteBrandModule() {
  const favourites = useFavourites();
  const navigation = useAppNavigation();
  const columns = isDualPaneLayout(useWindowDimensions().width) ? MAX_PRODUCTS : MAX_PRODUCTS / 2;
  if (!favourites?.brands.length) return null;
  const { codes, brands, customer, nexoReferrerData } = favourites;
  const [title, description] = textsFor(customer);
  return (
    <View style={styles.card}>
      <Touchable
        role="link"
        onPress={() =>
          navigation.singlePush('FavoriteBrand', { codes, brands, isDefaultList: customer, nexoReferrerData })
        }
        style={styles.header}
      >
        <View style={styles.words}>
          <Text numberOfLines={1} style={textStyles.subheading}>
            {title}
          </Text>
          <Text style={textStyles.caption}>{description}</Text>
        </View>
        <ArrowRight type="max" color={palette.faded} />
      </Touchable>
      <View style={styles.grid}>
        {brands.map(({ code = '', name, smallLogo }) => (
          <View key={code} style={[styles.place, { width: `${100 / columns}%` }]}>
            <Touchable
              role="link"
              accessibilityLabel={name}
              onPress={() => navigation.singlePush('PromotionBrand', { brandCode: code, name })}
              style={styles.tile}
            >
              {smallLogo?.url ? (
                <Image source={{ uri: smallLogo.url }} resizeMode="contain" style={styles.logo} />
              ) : (
                <Text numberOfLines={2} style={styles.name}>
                  {name}
                </Text>
              )}
            </Touchable>
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 10, marginBottom: 16, padding: 12, borderRadius: 12, backgroundColor: palette.card },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingBottom: 12 },
  words: { maxWidth: '86%' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 10, marginHorizontal: -5 },
  place: { paddingHorizontal: 5 },
  tile: {
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 8,
  },
  logo: { width: 76, height: 56 },
  name: { ...textStyles.label, paddingHorizontal: 6, textAlign: 'center' },
});
