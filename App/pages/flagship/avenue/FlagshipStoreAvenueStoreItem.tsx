import { StyleSheet, Text, View } from 'react-native';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { ArrowForWard } from '@/components/icons';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { inLanguage } from '@/i18n';
import { Images } from '@/images';
import type { FlagshipStore } from '@/services/flagship/records';
import { mediaUrl } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';
import { openLink } from '../banners';

/** Its visits are counted by themselves. */
const OWN = '/lf/rozoravo';

function open({ webUrl = '' }: FlagshipStore) {
  if (webUrl.includes('://')) return openLink(webUrl, 'Overall');
  if (!webUrl) return undefined;
  openLink(`/${inLanguage({ en: 'en', zt: 'zh-hk' })}${webUrl}`, 'Overall');
  if (webUrl.includes(OWN)) UxcamEvents.visitFennickFlagshipLandingEvent();
  return undefined;
}

/** A store among all others, with the brands that it sells. */
export function FlagshipStoreAvenueStoreItem({ item }: { item: FlagshipStore }) {
  const { code, name = code, bannerUrl, logoUrl, includedBrands: { brands = [] } = {} } = item;
  return (
    <Touchable
      {...testID(TestIds.btnFlagshipstoreComponentsFlagshipstoreavenuestoreitemPressable1)}
      role="link"
      accessibilityLabel={name}
      onPress={() => open(item)}
      style={styles.card}
    >
      <Image
        source={bannerUrl ? { uri: mediaUrl(bannerUrl) } : Images.emptyBannerPlaceholder}
        defaultSource={Images.emptyBannerPlaceholder}
        resizeMode="cover"
        style={styles.banner}
      />
      <View style={styles.facts}>
        <View style={styles.logo}>
          <Image
            source={logoUrl ? { uri: mediaUrl(logoUrl) } : Images.emptyBrandPlaceholder}
            defaultSource={Images.emptyBrandPlaceholder}
            resizeMode="contain"
            style={styles.picture}
          />
        </View>
        <View style={styles.names}>
          <View style={styles.line}>
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            <ArrowForWard thin type="min" color={palette.text} />
          </View>
          {brands.length > 0 && (
            <View style={styles.line}>
              {brands.map((brand, index) => (
                <View key={index} style={styles.brand}>
                  <Image
                    source={
                      brand.smallLogo?.url ? { uri: mediaUrl(brand.smallLogo.url) } : Images.emptyBrandPlaceholder
                    }
                    resizeMode="contain"
                    style={styles.picture}
                  />
                </View>
              ))}
            </View>
          )}
        </View>
      </View>
    </Touchable>
  );
}

const edge = { overflow: 'hidden', borderWidth: 1, borderColor: palette.line } as const;
const styles = StyleSheet.create({
  card: { ...edge, flex: 1, borderRadius: 12, backgroundColor: palette.card },
  banner: { width: '100%', height: 120 },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 10 },
  logo: { ...edge, width: 96, height: 62, padding: 4, borderRadius: 8 },
  picture: { width: '100%', height: '100%' },
  names: { flex: 1, gap: 6, minWidth: 0 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6, overflow: 'hidden' },
  name: { ...textStyles.subheading, flexShrink: 1 },
  brand: { ...edge, width: 43, height: 28, padding: 2, borderRadius: 4 },
});
