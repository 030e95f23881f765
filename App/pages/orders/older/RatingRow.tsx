import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ArrowDown, ArrowUp } from '@/components/icons';
import { CommentField } from '@/components/kit/CommentField';
import { ProductImage } from '@/components/kit/image';
import Tag from '@/components/kit/Tag';
import { Touchable } from '@/components/kit/Touchable';
import { RattingView } from '@/components/product-page/RattingView';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { DeliveredProduct } from '@/services/orders/records';
import { goodListCardSize } from '@/utils/CardImageUrlHelpers';
import { TestIds, testID } from '@/utils/testIds';
import type { Rating } from './ratings';

interface Props {
  product: DeliveredProduct;
  /** Tags that the shop suggests for a rating. */
  labels: readonly string[];
  rating: Rating;
  change: (rating: Rating) => void;
}

const MAX_LABELS = 8;

/** A product with its star rating. Labels and comment are collapsed at first. */
export function RatingRow({ product: { goodsIcon, name, itemCode }, labels, rating, change }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  const Arrow = isOpen ? ArrowUp : ArrowDown;
  const toggle = (label: string) => {
    const chosen = new Set(rating.labels);
    if (!chosen.delete(label)) chosen.add(label);
    // In the shop's order, not in the order of selection.
    change({ ...rating, labels: labels.filter((option) => chosen.has(option)) });
  };
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <ProductImage uri={goodListCardSize(goodsIcon)} style={styles.picture} />
        <View style={styles.main}>
          <Text numberOfLines={1} style={textStyles.label}>
            {name}
          </Text>
          <Text style={textStyles.caption}>{`${I18n.t('order.productCode')}: ${itemCode ?? ''}`}</Text>
          <RattingView
            name={name}
            config={{ currentScore: rating.score ?? 5 }}
            callback={(score) => change({ ...rating, score })}
          />
        </View>
        <Touchable
          {...testID(TestIds.btnOrderRatenowTouchableOpacity1)}
          accessibilityLabel={`${I18n.t('order.otherComments')}, ${name ?? ''}`}
          aria-expanded={isOpen}
          visibleSize={24}
          onPress={() => setIsOpen(!isOpen)}
        >
          <Arrow thin type="min" color={palette.text} style={styles.arrow} />
        </Touchable>
      </View>
      {isOpen && (
        <>
          <View style={styles.labels}>
            {labels.slice(0, MAX_LABELS).map((label) => (
              <Tag key={label} label={label} active={rating.labels.includes(label)} onPress={() => toggle(label)} />
            ))}
          </View>
          <CommentField
            id={TestIds.btnOrderRatenowTextInput2}
            label={I18n.t('order.otherComments')}
            value={rating.comment}
            onChangeText={(comment) => change({ ...rating, comment })}
          />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 14, borderRadius: 12, backgroundColor: palette.card },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 64, height: 64 },
  main: { flex: 1, gap: 4 },
  arrow: { width: 24, height: 24 },
  labels: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
