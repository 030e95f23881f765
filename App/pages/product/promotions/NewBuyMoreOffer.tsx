/*
 * Draws a horizontal strip of bulk-price cards. `tiersToShow` turns the two incoming lists into
 * the tiers to draw, and each tier becomes a card whose colours, icon and key depend on `isCfb`. A
 * tap travels from the card back to the page through `add`, with the quantity of that tier.
 * Without `add` the cards still show their prices, but they are disabled and have no plus icon.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { Image } from '@/components/kit/image';
import Money from '@/components/kit/Money';
import { Touchable } from '@/components/kit/Touchable';
import { font, featureColors, textStyles } from '@/components/theme';
import { I18n, isEnglish } from '@/i18n';
import { Images } from '@/images';
import type { MultiBuyTier } from '@/services/product/pageRecords';
import { TestIds, testID } from '@/utils/testIds';
import { AddIcon } from './AddIcon';
import { discountPercentOf, tiersToShow, type ShownTier } from './tiers';

/**
 * `onPress` decides both whether the card reacts and whether the plus icon is drawn, so the two
 * cannot disagree.
 */
function Tier({ tier, onPress }: { tier: ShownTier; onPress?: () => void }) {
  const { isCfb, quantity, avgDiscountedPrice } = tier;
  const tierColors = featureColors.tiers[isCfb ? 'members' : 'all'];
  // The unit word is left out in English, so a quantity of 3 gives two words there and three words
  // in other languages. Spreading an empty array adds no element, which keeps `join` from leaving
  // a space at the end.
  const label = [I18n.t('goodsDetail.buy'), quantity, ...(isEnglish() ? [] : [I18n.t('goodsDetail.piece')])].join(' ');
  // The percentage line is drawn only above 0. The number replaces `{R1}` in the translated text,
  // so each translation has to keep that marker.
  const discount = discountPercentOf(tier);
  return (
    <Touchable
      {...testID(TestIds.btnProductdetailNewbuymoreofferPressable1)}
      disabled={!onPress}
      onPress={onPress}
      style={styles.tier}
    >
      <GradientBackground colors={tierColors.edge} style={styles.tag}>
        {isCfb && (
          <Image
            {...testID(TestIds.imgProductdetailNewbuymoreofferImage1)}
            source={Images.memberPriceIcon}
            style={styles.member}
          />
        )}
        <Text
          {...testID(TestIds.txtProductdetailNewbuymoreofferText1)}
          style={[styles.label, { color: tierColors.tag }]}
        >
          {label}
        </Text>
      </GradientBackground>
      <GradientBackground colors={tierColors.edge} style={styles.edge}>
        <View style={[styles.face, { backgroundColor: tierColors.face }]}>
          <Text
            {...testID(TestIds.txtProductdetailNewbuymoreofferText2)}
            style={[styles.note, { color: tierColors.note }]}
          >
            <Money value={avgDiscountedPrice} style={[styles.price, { color: tierColors.price }]} />/
            {I18n.t('goodsDetail.newEach')}
          </Text>
          {discount > 0 && (
            <Text
              {...testID(TestIds.txtProductdetailNewbuymoreofferText3)}
              style={[styles.note, { color: tierColors.note }]}
            >
              {I18n.t('goodsDetail.discountPercentage').replace('{R1}', String(discount))}
            </Text>
          )}
        </View>
      </GradientBackground>
      {onPress && (
        <View style={styles.add}>
          <AddIcon isCfb={isCfb} />
        </View>
      )}
    </Touchable>
  );
}

/**
 * Both lists are optional and go to `tiersToShow` as they are.
 */
interface Props {
  dataList?: readonly MultiBuyTier[];
  cfbDataList?: readonly MultiBuyTier[];
  /** Adds this quantity of the page's product. Undefined if it cannot be bought. */
  add?: (quantity: number) => void;
}

/** Bulk prices: the price per item for each quantity. A tap adds that quantity. */
export default function NewBuyMoreOffer({ dataList, cfbDataList, add }: Props) {
  // The keys below combine `isCfb` with the quantity, so a card of each kind can exist for the
  // same quantity. Two tiers of the same kind need different quantities, or their keys would
  // clash.
  const tiers = tiersToShow(dataList, cfbDataList);
  // Without this return, an empty strip would still take up its vertical padding of 14 + 12.
  if (!tiers.length) return null;
  return (
    <ScrollView
      {...testID(TestIds.viewProductdetailNewbuymoreofferView1)}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.strips}
      contentContainerStyle={styles.strip}
    >
      {tiers.map((tier) => (
        <Tier
          key={`${tier.isCfb ? 'cfb' : 'normal'}_${tier.quantity}`}
          tier={tier}
          onPress={add && (() => add(tier.quantity ?? 0))}
        />
      ))}
    </ScrollView>
  );
}

/**
 * The tag is at least 20 high and has margins of -8 and -12, so at that height it takes no room:
 * it rises 8 above the card and covers its top 12. The plus icon rises 12, which the strip's top
 * padding of 14 has to cover. The face has a radius of 9 because it lies 1 inside an edge with a
 * radius of 10, which keeps the two curves parallel.
 */
const styles = StyleSheet.create({
  // Keeps the scroll view from growing taller than its cards.
  strips: { flexGrow: 0 },
  strip: { gap: 16, paddingTop: 14, paddingBottom: 12, paddingHorizontal: 16 },
  tier: { minWidth: 104 },
  edge: { flexGrow: 1, padding: 1, borderRadius: 10 },
  face: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 60,
    paddingTop: 16,
    paddingBottom: 8,
    paddingHorizontal: 12,
    borderRadius: 9,
  },
  price: { ...textStyles.subheading, ...font('Roboto-Bold') },
  note: textStyles.tag,
  tag: {
    // It comes first for screen readers, but must be rendered above the border.
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 3,
    minHeight: 20,
    marginTop: -8,
    marginBottom: -12,
    paddingHorizontal: 8,
    borderTopLeftRadius: 10,
    borderBottomRightRadius: 10,
  },
  member: { width: 12, height: 12 },
  label: textStyles.tag,
  add: { position: 'absolute', top: -12, right: -10 },
});
