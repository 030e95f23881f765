import { useState } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { ArrowForWard } from '@/components/icons/arrows';
import { followLink } from '@/components/kit/followLink';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { AutoOpenSheet } from '@/components/sheet/AutoOpenSheet';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { BrandWebRecord, FlagshipStore } from '@/services/promotions/records';
import { TestIds, testID } from '@/utils/testIds';

interface Called {
  code?: string;
  name?: string;
}

/**
 * Opens a store, and logs the visit: under the store's own name if it was chosen from several, otherwise under the
 * brand's.
 */
function openStore(webUrl: string | undefined, { name, code = '' }: Called) {
  if (!webUrl) return;
  followLink(webUrl);
  if (!name) return;
  const screen_name = `brand_landing_${name}|${code}`;
  FAEventLogger.sendScreenViewEvent({ screen_class: 'brand', screen_name, content_group: 'brand' }, false);
}

/** The store's logo, or the first letter of its name. */
const Disc = ({ store: { logoUrl, name = '' }, size }: { store: FlagshipStore; size: number }) => (
  <View style={[styles.disc, { width: size, height: size, borderRadius: size / 2 }]}>
    {logoUrl ? (
      <Image source={{ uri: logoUrl }} resizeMode="contain" style={{ width: size * 0.7, height: size * 0.7 }} />
    ) : (
      <Text style={textStyles.tag}>{name.trim().charAt(0)}</Text>
    )}
  </View>
);

const FlagShipBrandBottomSheet = ({ data }: { data: readonly FlagshipStore[] }) => (
  <>
    <Text role="heading" style={styles.title}>
      {I18n.t('flagshipStores.title')}
    </Text>
    <ScrollView contentContainerStyle={styles.list}>
      {data.map((store, index) => (
        <Touchable
          {...testID(TestIds.btnBrandFlagshipbrandbottomsheetTouchableOpacity1)}
          key={store.code ?? index}
          role="link"
          onPress={() => openStore(store.webUrl, store)}
          style={styles.row}
        >
          <Disc store={store} size={48} />
          <Text style={[textStyles.label, styles.name]}>{store.name}</Text>
          <ArrowForWard type="min" thin color={palette.text} />
        </Touchable>
      ))}
    </ScrollView>
  </>
);

const DISCS = 3;

/**
 * Link to a brand's own stores. If there are several, the shopper can choose one, provided that the shop has enabled
 * this.
 */
export function FlagshipStores({ record, brand }: { record: BrandWebRecord; brand: Called }) {
  const [isOpen, setOpen] = useState(false);
  const { height } = useWindowDimensions();
  const isExpress = useIsExpress();
  const hasChoice = FeatureFlags.enableBrandMultiFlagshipStores();
  const { flagshipStores = [], flagshipStore } = record;
  const hasSeveral = hasChoice && flagshipStores.length > 1;
  const link = flagshipStores[0]?.webUrl || flagshipStore?.webUrl;
  if ((!link && !hasSeveral) || (isExpress && !hasChoice)) return null;

  const hiddenCount = flagshipStores.length - DISCS + 1;
  return (
    <>
      <Touchable
        {...testID(hasChoice ? TestIds.btnBrandIndexPressable6 : TestIds.btnBrandIndexPressable3)}
        role={hasSeveral ? 'button' : 'link'}
        visibleSize={28}
        onPress={() => (hasSeveral ? setOpen(true) : openStore(link, brand))}
        style={styles.entry}
      >
        <Text style={textStyles.link}>
          {I18n.t(hasChoice ? 'flagshipStores.label' : 'promotion.viewFlagShipStoreLabel')}
        </Text>
        {hasChoice &&
          flagshipStores.slice(0, DISCS).map((store, index) => (
            <View key={store.code ?? index}>
              <Disc store={store} size={28} />
              {index === DISCS - 1 && (
                <View style={styles.more}>
                  <Text style={styles.count}>{`+${hiddenCount}`}</Text>
                </View>
              )}
            </View>
          ))}
        <ArrowForWard type="min" thin color={palette.brand} />
      </Touchable>
      {isOpen && (
        <AutoOpenSheet
          snapPoints={[flagshipStores.length > DISCS ? height - 100 : 400]}
          onClosed={() => setOpen(false)}
        >
          <FlagShipBrandBottomSheet data={flagshipStores} />
        </AutoOpenSheet>
      )}
    </>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;
const styles = StyleSheet.create({
  entry: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4, minHeight: 28 },
  disc: { ...centred, borderWidth: 1, borderColor: palette.line, backgroundColor: palette.card },
  more: { ...StyleSheet.absoluteFill, ...centred, borderRadius: 14, backgroundColor: blackAlpha(0.7) },
  count: { ...textStyles.tag, color: palette.onDark },
  title: { ...textStyles.heading, paddingBottom: 16, textAlign: 'center' },
  list: { gap: 10, paddingHorizontal: 20, paddingBottom: 100 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 12,
    backgroundColor: palette.fill,
  },
  name: { flex: 1 },
});
