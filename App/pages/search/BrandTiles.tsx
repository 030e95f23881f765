/*
 * Shows the first few brands as a row of equal tiles, each with its logo or, without a logo
 * address, its name. A tap is reported to analytics before the brand's page opens.
 */
import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import type { BrandRecord } from '@/services/product/searchRecords';

interface Props {
  brands: readonly BrandRecord[];
  /** The name of the brands' source in analytics. */
  source: string;
  /**
   * Shared by all tiles, so a test finds several matches.
   */
  tileID: string;
  /**
   * Present only on tiles that fall back to the name.
   */
  nameID: string;
}

const MAX_BRANDS = 4;

/** Logos that link to the pages of their brands. */
export function BrandTiles({ brands, source, tileID, nameID }: Props) {
  const navigation = useAppNavigation();
  const openBrand = ({ code, name = '', onClickEvent, accessToken }: BrandRecord) => {
    // Logged even for a brand without a code, which opens no page. The access token is passed only
    // if the brand has a click event.
    FAEventLogger.sendSearchEventLog(name, source, onClickEvent && accessToken);
    if (code) navigation.singlePush('PromotionBrand', { brandCode: code, name });
  };
  return (
    <View style={styles.row}>
      {brands.slice(0, MAX_BRANDS).map((brand) => (
        <Touchable
          key={brand.code}
          testID={tileID}
          role="link"
          accessibilityLabel={brand.name}
          onPress={() => openBrand(brand)}
          style={styles.tile}
        >
          {brand.smallLogo?.url ? (
            <Image source={{ uri: brand.smallLogo.url }} resizeMode="contain" style={styles.logo} />
          ) : (
            <Text testID={nameID} numberOfLines={2} style={styles.name}>
              {brand.name}
            </Text>
          )}
        </Touchable>
      ))}
    </View>
  );
}

/**
 * A zero basis with equal growth ignores content width: in a 360 wide row, four tiles share 342
 * after three gaps, 85.5 each. The maximum of 120 keeps a lone tile from filling the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6 },
  tile: {
    flexBasis: 0,
    flexGrow: 1,
    maxWidth: 120,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 6,
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 8,
  },
  logo: { width: '100%', height: '100%' },
  name: { ...textStyles.caption, textAlign: 'center' },
});
