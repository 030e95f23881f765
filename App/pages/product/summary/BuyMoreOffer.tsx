/*
 * Lists the multi-buy tiers of a product as rows that state a quantity, the total saving and,
 * above a quantity of one, the price of each item. The tiers come in through `dataList`, and a tap
 * hands the quantity of its row back through `add`. Nothing is stored here, so the parent decides
 * what adding means.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import Money from '@/components/kit/Money';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n, inLanguage } from '@/i18n';
import { Images } from '@/images';
import type { MultiBuyTier } from '@/services/product/pageRecords';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /**
   * The order matters, because the first element is dropped by position and not by its quantity.
   */
  dataList?: readonly MultiBuyTier[];
  /** Adds this quantity of the page's product. Undefined if it cannot be bought. */
  add?: (quantity: number) => void;
  style?: StyleProp<ViewStyle>;
}

/** What the shopper saves by buying more. A tap adds that quantity. */
export default function BuyMoreOffer({ dataList = [], add, style }: Props) {
  // Joins four parts with spaces in English and with nothing in Chinese, which puts no spaces
  // between words. The amount saved follows as a separate Money element.
  const savingText = (quantity: number) =>
    [I18n.t('goodsDetail.buy'), quantity, I18n.t('goodsDetail.piece'), I18n.t('goodsDetail.save')].join(
      inLanguage({ en: ' ', zt: '' }),
    );
  // The first tier is the price of a single item.
  const tiers = dataList.slice(1);
  // Without `add` the rows stay readable, but they are disabled and lose their plus badge. Three
  // tiers give two rows. One tier or none gives no rows, though the closing rule is still drawn.
  return (
    <View {...testID(TestIds.viewPdpPromotionTag)} style={style}>
      {tiers.map(({ id, code, quantity = 0, totalRewardAmount, avgDiscountedPrice }, index) => (
        <Touchable
          key={id ?? code ?? index}
          {...testID(TestIds.btnProductdetailBuymoreofferTouchableOpacity1)}
          disabled={!add}
          onPress={() => add?.(quantity)}
          style={styles.row}
        >
          {add && (
            <View style={styles.badge}>
              <Image source={Images.plusIcon} color={palette.onDark} style={styles.plus} />
            </View>
          )}
          <Text style={styles.text}>
            {savingText(quantity)} <Money value={totalRewardAmount} style={styles.money} />
          </Text>
          {quantity > 1 && (
            <Text style={styles.each}>
              <Money value={avgDiscountedPrice} style={styles.money} /> {I18n.t('goodsDetail.each')}
            </Text>
          )}
        </Touchable>
      ))}
      <View style={styles.rule} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 44,
    marginHorizontal: 15,
    marginBottom: 8,
    paddingVertical: 6,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderColor: palette.offer,
    borderRadius: 10,
    backgroundColor: palette.card,
  },
  badge: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: palette.offer,
  },
  plus: { width: 14, height: 14 },
  text: { ...textStyles.label, flex: 1 },
  each: textStyles.caption,
  money: { ...textStyles.label, color: palette.price },
  rule: { height: 1, backgroundColor: palette.line },
});
