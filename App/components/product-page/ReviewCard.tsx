import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Rating } from '@/components/kit/Rating';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { ProductReview } from '@/services/product/pageRecords';
import { convertDateToDDMMYYYY } from '@/utils/dates/DateUtils';

interface ReviewCardData {
  vipName?: string;
  author?: string;
  score?: number | string;
  content?: string;
  createTime?: string;
  itemName?: string;
  replies?: ProductReview['replies'];
}

export const reviewCardDataOf = ({ alias, rating, comment, date, replies }: ProductReview): ReviewCardData => ({
  vipName: alias,
  score: rating,
  content: comment,
  createTime: date,
  itemName: '',
  replies,
});

interface Props {
  data?: ReviewCardData;
  /** Maximum number of lines. By default, the whole text is shown. */
  lines?: number;
  style?: StyleProp<ViewStyle>;
}

/** A shopper's review, with the shop's replies. */
export const ReviewCard = memo(({ data = {}, lines, style }: Props) => (
  <View style={[styles.card, style]}>
    <View style={styles.row}>
      {/* Not limited to one line: cutting off a name with several accents on a letter would close the iPhone app. */}
      <Text style={styles.name}>{data.vipName || data.author || '*****'}</Text>
      <Rating rating={(Number(data.score) || 0).toFixed(1)} useV3 fromPDP />
    </View>
    <Text numberOfLines={lines} style={styles.text}>
      {data.content}
    </Text>
    {!!data.createTime && <Text style={styles.date}>{convertDateToDDMMYYYY(data.createTime)} </Text>}
    {data.replies?.map(({ reply, creationTime }, index) => (
      <View key={index} style={styles.reply}>
        <View style={styles.row}>
          <Text style={styles.shop}>{I18n.t('goodsDetail.commentReply')}</Text>
          {!!creationTime && <Text style={styles.date}>{convertDateToDDMMYYYY(creationTime)}</Text>}
        </View>
        <Text style={styles.text}>{reply}</Text>
      </View>
    ))}
  </View>
));

const styles = StyleSheet.create({
  card: { padding: 14, borderRadius: 12, backgroundColor: palette.card },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  name: { ...textStyles.label, flexShrink: 1, minWidth: 0 },
  text: { ...textStyles.body, marginTop: 4 },
  date: { ...textStyles.caption, marginTop: 4 },
  reply: { marginTop: 10, padding: 10, borderRadius: 8, backgroundColor: palette.page },
  shop: textStyles.tag,
});
