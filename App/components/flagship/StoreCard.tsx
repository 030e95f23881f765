import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { ArrowForWard } from '@/components/icons/arrows';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import { mediaUrl } from '@/utils/cart/products';
import { testID } from '@/utils/testIds';

interface Props {
  name?: string;
  /** URLs, or paths on the media host. */
  banner?: string;
  logo?: string;
  /** The logos of the brands that it sells. */
  brands?: readonly (string | undefined)[];
  onPress: () => void;
  bannerHeight: number;
  style?: StyleProp<ViewStyle>;
  id?: string;
}

const Logo = ({ url }: { url?: string }) => (
  <Image
    source={url ? { uri: mediaUrl(url) } : Images.emptyBrandPlaceholder}
    defaultSource={Images.emptyBrandPlaceholder}
    resizeMode="contain"
    style={styles.picture}
  />
);

/** A store within the shop, with the brands that it sells. */
export const StoreCard = ({ name, banner, logo, brands = [], onPress, bannerHeight, style, id }: Props) => (
  <Touchable {...testID(id)} accessibilityLabel={name} onPress={onPress} style={[styles.card, style]}>
    <Image
      source={banner ? { uri: mediaUrl(banner) } : Images.emptyBannerPlaceholder}
      defaultSource={Images.emptyBannerPlaceholder}
      style={{ width: '100%', height: bannerHeight }}
    />
    <View style={styles.facts}>
      <View style={styles.logo}>
        <Logo url={logo} />
      </View>
      <View style={styles.names}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <ArrowForWard type="min" thin color={palette.text} style={styles.arrow} />
        </View>
        {brands.length > 0 && (
          <View style={styles.brands}>
            {brands.map((url, index) => (
              <View key={index} style={styles.brand}>
                <Logo url={url} />
              </View>
            ))}
          </View>
        )}
      </View>
    </View>
  </Touchable>
);

const edge = { overflow: 'hidden', borderWidth: 1, borderColor: palette.line } as const;
const styles = StyleSheet.create({
  card: { ...edge, borderRadius: 11, backgroundColor: palette.card },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 10 },
  logo: { ...edge, width: 105, height: 62, padding: 4, borderRadius: 7 },
  picture: { width: '100%', height: '100%' },
  names: { flex: 1, minWidth: 0, gap: 10 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { ...textStyles.subheading, flex: 1, color: palette.brand },
  arrow: { width: 20, height: 20 },
  brands: { flexDirection: 'row', gap: 8, overflow: 'hidden' },
  brand: { ...edge, width: 43, height: 28, padding: 2, borderRadius: 4 },
});
