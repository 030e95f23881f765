import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { ArrowForWard } from '@/components/icons';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { handleDeeplinkJump } from '@/navigation/links/DeepLinkRouter';
import { TestIds, testID } from '@/utils/testIds';
import { runAfterSearchFocusReleased } from './SearchFocusHelpers';

export interface BrandShortcut {
  name?: string;
  smallLogo?: { url?: string };
  /** The brand's page, as a path on the website. */
  brandUrl?: string;
}

/** Links from a search to the pages of matching brands. */
export function BrandDirectBanner({ brandDirectDetails = [] }: { brandDirectDetails?: readonly BrandShortcut[] }) {
  const [activeDotIndex, setActiveDotIndex] = useState(0);
  if (brandDirectDetails.length === 0) return null;
  const lastIndex = brandDirectDetails.length - 1;
  return (
    <View style={styles.box}>
      <Text role="heading" style={styles.title}>
        {I18n.t('search.BrandDriectTitle')}
      </Text>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        snapToInterval={WIDTH + GAP}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
          const isAtEnd = contentOffset.x + layoutMeasurement.width >= contentSize.width - 1;
          setActiveDotIndex(isAtEnd ? lastIndex : Math.min(lastIndex, Math.round(contentOffset.x / (WIDTH + GAP))));
        }}
        contentContainerStyle={styles.row}
      >
        {brandDirectDetails.map(({ name, smallLogo, brandUrl = '' }) => (
          <Touchable
            {...testID(TestIds.btnSearchComponentsBranddirectbannerPressable1)}
            key={brandUrl}
            accessibilityLabel={name}
            onPress={() =>
              runAfterSearchFocusReleased(() =>
                handleDeeplinkJump(new URL(brandUrl, `${EnvConfig.WEBSITE_K7_URL}/`).href),
              )
            }
            style={styles.card}
          >
            {!!smallLogo?.url && <Image source={{ uri: smallLogo.url }} resizeMode="contain" style={styles.logo} />}
            <Text numberOfLines={2} style={styles.name}>
              {name}
            </Text>
            <ArrowForWard thin type="min" color={palette.text} />
          </Touchable>
        ))}
      </ScrollView>
      {lastIndex > 0 && (
        <View aria-hidden style={styles.dots}>
          {brandDirectDetails.map(({ brandUrl }, index) => (
            <View key={brandUrl} style={[styles.dot, index === activeDotIndex && styles.activeDot]} />
          ))}
        </View>
      )}
    </View>
  );
}

const WIDTH = 270;
const GAP = 10;
const styles = StyleSheet.create({
  box: { gap: 8, paddingVertical: 10 },
  title: { ...textStyles.subheading, paddingHorizontal: 10 },
  row: { gap: GAP, paddingHorizontal: 10 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    width: WIDTH,
    height: 66,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  logo: { width: 83, height: 50 },
  name: { ...textStyles.label, flex: 1 },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: palette.disabled },
  activeDot: { width: 30, backgroundColor: palette.active },
});
