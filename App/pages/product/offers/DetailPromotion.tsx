/*
 * Lists a product's offers as cards, at first only two of them, with a button that reveals the
 * rest. Tapping a card opens the product listing for that promotion. Which list has been opened is
 * remembered by item code, so the list folds by itself when the product changes, without an effect
 * to reset it. For an additional order the whole list is shown at once, below a note that contains
 * a link.
 */
import { useState } from 'react';
import { StyleSheet, Text, type ViewProps } from 'react-native';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { ViewAllBtn } from './ViewAllBtn';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { ProductPromotion } from '@/services/product/records';
import { TestIds, testID } from '@/utils/testIds';
import { Section } from '../Section';

interface Props extends Pick<ViewProps, 'onLayout'> {
  data?: readonly ProductPromotion[];
  /** Another product begins with its first offers again. */
  itemCode?: string;
  /** The product is added to an order that has been placed: which offers hold for that is explained at `additionalOnpress`. */
  isAdditional?: boolean;
  /**
   * Called by the link in the middle of the note, so it has no use without `isAdditional`.
   */
  additionalOnpress?: () => void;
  isExpressDelivery?: boolean;
}

/**
 * Two offers are shown without a button. With three, two are shown and the button gets the total,
 * 3, not the number of hidden ones.
 */
const FIRST = 2;

/** The offers that a product takes part in. Each leads to all that takes part in it. */
export default function DetailPromotion({
  data = [],
  itemCode = '',
  isAdditional = false,
  additionalOnpress,
  isExpressDelivery,
  onLayout,
}: Props) {
  const navigation = useAppNavigation();
  // Undefined until a list is opened, which never equals `itemCode`, as that defaults to a string.
  // After opening item 1, a change to item 2 shows the short list, and a return to item 1 shows
  // the long one, unless another list was opened in between.
  const [openedFor, setOpenedFor] = useState<string>();
  const isOpen = isAdditional || openedFor === itemCode;
  // Must stay below the hooks, so that data arriving later doesn't change their order.
  if (!data.length) return null;
  const open = (promotion: ProductPromotion) => {
    // A promotion without a code passes an empty string, both as the category and as the
    // promotion's code.
    const { code = '', longDescription, tag } = promotion;
    navigation.singlePush('ProductListing', {
      categoryCode: String(code),
      filterType: 'promoType',
      promotionData: { data: longDescription, promoCode: code, tag, promotionData: { ...promotion } },
      isRedemption: false,
      isExpressDelivery,
    });
  };
  return (
    <Section title={I18n.t('goodsDetail.offer')} {...testID(TestIds.viewOtherOffer)} onLayout={onLayout}>
      {isAdditional && (
        <Text style={styles.text}>
          {I18n.t('additionalOrder.detailPromotionTnc1')}{' '}
          <Text
            {...testID(TestIds.btnPdpAdditionalOnpress)}
            role="link"
            onPress={additionalOnpress}
            style={styles.link}
          >
            {I18n.t('additionalOrder.detailPromotionTnc2')}
          </Text>{' '}
          {I18n.t('additionalOrder.detailPromotionTnc3')}
        </Text>
      )}
      {(isOpen ? data : data.slice(0, FIRST)).map((promotion, at) => {
        // `||` rather than `??`, so an empty description also falls back to the second field. The
        // same holds for the long text.
        const title = promotion.description || promotion.promotionDescription;
        const text = promotion.longDescription || promotion.promotionLongDescription;
        // A promotion without a code is keyed by its position. A long text that equals the title
        // is left out, so the card doesn't say the same thing twice.
        return (
          <Touchable key={promotion.code ?? at} role="link" onPress={() => open(promotion)}>
            <ShadowCard cornerRadius={8} elevation={4} opacity={0.08} style={styles.card}>
              {!!title && <Text style={styles.name}>{title}</Text>}
              {!!text && text !== title && <Text style={styles.text}>{text}</Text>}
            </ShadowCard>
          </Touchable>
        );
      })}
      {!isOpen && data.length > FIRST && <ViewAllBtn count={data.length} onPress={() => setOpenedFor(itemCode)} />}
    </Section>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14 },
  name: { ...textStyles.label, color: palette.offer },
  text: textStyles.body,
  link: { textDecorationLine: 'underline', color: palette.brand },
});
