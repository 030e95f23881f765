/*
 * Draws a bar that fills up as a flash sale sells, with the number left beside it and the time of
 * the last update below.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { I18n, inLanguage } from '@/i18n';
import { getNow } from '@/utils/dates/DateUtils';
import { hasSaleQuota } from '../flashSale';

interface Props {
  remainingQuota?: number;
  totalQuota?: number;
}

/**
 * Kept free for the label. In a summary as wide as the pane, the side padding of 15 twice and the
 * gap of 8 leave 62 of it.
 */
const SPACE_BESIDE = 100;

/** How much of a flash sale has been sold. */
export default memo(function FlashSaleQuotaBar({ remainingQuota = 0, totalQuota = 0 }: Props) {
  const width = usePaneWidth();
  // Without quota the division is skipped, the bar is full and the label says sold out.
  const isLeft = hasSaleQuota({ remainingQuota, totalQuota });
  // With 25 of 100 left, the share is 0.75. A pane 375 wide has a track of 275, of which 206.25 is
  // filled.
  const soldShare = isLeft ? 1 - remainingQuota / totalQuota : 1;
  const trackWidth = width - SPACE_BESIDE;
  // The time is taken on rendering. Thanks to `memo`, a parent that renders again with the same
  // quotas does not move it.
  return (
    <View style={styles.block}>
      <View style={styles.row}>
        <View style={[styles.track, { width: trackWidth }]}>
          <View style={[styles.fill, { width: soldShare * trackWidth }]} />
        </View>
        <Text style={styles.left}>
          {isLeft ? I18n.t('goodsDetail.productLeftLabel', { n: remainingQuota }) : I18n.t('goodsDetail.soldOutLabel')}
        </Text>
      </View>
      <Text style={styles.time}>
        {I18n.t('goodsDetail.lastUpdateLabel')}{' '}
        {getNow(inLanguage({ en: 'HH:mm:ss, Do MMM YYYY', zt: 'YYYY/MM/DD HH:mm:ss' }))}
      </Text>
    </View>
  );
});

/**
 * The fill is placed from inside the track's border of 2, so the offsets of -2 bring it to the
 * outer edge.
 */
const styles = StyleSheet.create({
  block: { marginTop: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  track: {
    height: 21,
    borderWidth: 2,
    borderColor: palette.accent,
    borderRadius: 11,
    backgroundColor: palette.card,
    overflow: 'hidden',
  },
  fill: { position: 'absolute', top: -2, left: -2, height: 21, backgroundColor: palette.accent },
  left: { ...textStyles.tag, flex: 1, lineHeight: 15, color: palette.sale },
  time: { ...textStyles.caption, marginTop: 4 },
});
