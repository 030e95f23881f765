/*
 * Shows the feature flags of a product as tappable icons, limited to the first few marks. The
 * price promotion feature flag decides who explains a tapped icon: when it is on, the icons are
 * stacked and a tooltip opens beside the tapped one, tracked in local state; when it is off, they
 * form a row and the tap goes to the parent through `toggleIconPopover`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { GoodsDetail } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { getMarksByArr, type ProductMark } from '@/utils/product/marks';
import { TestIds, testID } from '@/utils/testIds';
import { ToolTip } from './ToolTip';

interface Props {
  data: GoodsDetail;
  /** For marks in a row: called with the tapped one, which the parent explains. */
  toggleIconPopover?: (tapped: { mark: ProductMark; index: number }) => void;
  /**
   * Makes an open tooltip tappable. Without it, the tooltip only shows its text.
   */
  toolTipRedirect?: (mark: ProductMark) => void;
}

const MAX_MARKS = 6;
const DONATED = 'zuduIsDonateIcon';
/**
 * Typed so that a lookup by number may yield undefined, which makes the rendering below handle
 * marks without a picture.
 */
const pictures: Readonly<Record<number, number | undefined>> = Images;

/** Icons for special features of a product, such as new, organic or chilled. A tap explains what an icon means. */
export default function DetailIcon({ data, toggleIconPopover, toolTipRedirect }: Props) {
  // Needs both a valid campaign and the setting of the business unit. While either is still absent
  // from the store, the result is false.
  const isDonating = useSelector(
    ({ base }: RootState) =>
      base.currentCampaign?.valid === true && Boolean(base.buConfig?.MEAL_BANK?.IS_MEAL_BANK_ENABLED),
  );
  // A single index, so opening one tooltip closes the other; undefined means that none is open.
  const [expandedIndex, setExpandedIndex] = useState<number>();
  const isRevamped = FeatureFlags.isEnablePricePromotionRevampDisplay();
  // Filters before the cut to `MAX_MARKS`, so a hidden donation icon doesn't use up one of the six
  // places.
  const flags = (data.zuduFeatureIcons ?? []).filter((flag) => flag !== DONATED || isDonating);
  if (!flags.length) return <View style={styles.mark} />;

  // With index 2 open, a tap on 2 closes it and a tap on 0 moves the tooltip to 0.
  const handleTap = (mark: ProductMark, index: number) => {
    if (isRevamped) setExpandedIndex(expandedIndex === index ? undefined : index);
    else toggleIconPopover?.({ mark, index });
  };
  return (
    <View {...testID(TestIds.imagePdpUdaIcons)} style={[styles.marks, !isRevamped && styles.row]}>
      {getMarksByArr(flags)
        .slice(0, MAX_MARKS)
        .map((mark, index) => {
          // A mark without a picture renders nothing, but it has already counted towards the six
          // and keeps its index.
          const picture = pictures[mark.goodsMarkNum];
          return (
            picture && (
              <View key={mark.label} style={styles.line}>
                <Touchable
                  visibleSize={ICON_SIZE}
                  accessibilityLabel={I18n.textOf(mark.label)}
                  aria-expanded={isRevamped ? expandedIndex === index : undefined}
                  onPress={() => handleTap(mark, index)}
                >
                  <Image source={picture} style={styles.mark} />
                </Touchable>
                {expandedIndex === index && (
                  <ToolTip visible text={mark.label} onPress={toolTipRedirect && (() => toolTipRedirect(mark))} />
                )}
              </View>
            )
          );
        })}
    </View>
  );
}

const ICON_SIZE = 32;
const styles = StyleSheet.create({
  marks: { alignItems: 'flex-start', gap: 8 },
  row: { flexDirection: 'row' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  mark: { width: ICON_SIZE, height: ICON_SIZE },
});
