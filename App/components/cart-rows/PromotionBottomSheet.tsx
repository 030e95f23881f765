import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { ArrowForWard } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { AutoOpenSheet } from '@/components/sheet/AutoOpenSheet';
import { dismissSheets } from '@/components/sheet/SheetHost';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { AppliedPromotion, MissedOffer } from '@/services/cart/records';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  missedOffers: readonly MissedOffer[];
  enjoyedOffers: readonly AppliedPromotion[];
  /** Promotion numbers of staff discounts, which have no products to show. */
  promoNums: readonly string[];
  onClosed: () => void;
}

/** All offers of a line. A missed one links to its products. */
export function PromotionBottomSheet({ missedOffers, enjoyedOffers, promoNums, onClosed }: Props) {
  const total = missedOffers.length + enjoyedOffers.length;
  const openPromotion = (categoryCode = '') => {
    if (!categoryCode || promoNums.includes(/^\d+/.exec(categoryCode)?.[0] ?? '')) return;
    dismissSheets();
    NavigationService.push('ProductListing', { categoryCode, filterType: 'promoType' });
  };
  return (
    <AutoOpenSheet snapPoints={[total > 2 ? '90%' : total === 2 ? '60%' : '50%']} onClosed={onClosed}>
      <Text role="heading" style={styles.title}>
        {I18n.t('cart$.promotions')}
      </Text>
      <ScrollView contentContainerStyle={styles.list}>
        {missedOffers.length > 0 && (
          <Text style={styles.heading}>{I18n.t('cart.promotionBottomSheetMissedTitle')}</Text>
        )}
        {missedOffers.map(({ promoNumber, promotionCode, title, description, messages = [] }, index) => (
          <Touchable
            key={`${promoNumber}_${index}`}
            {...testID(TestIds.btnCartComponentsPromotionbottomsheetTouchableOpacity1)}
            role="link"
            onPress={() => openPromotion(promotionCode && String(promotionCode))}
            style={[styles.card, styles.missed]}
          >
            <View style={styles.texts}>
              <Text style={styles.name}>{title || messages.join('')}</Text>
              {!!description && <Text style={styles.text}>{description}</Text>}
            </View>
            <ArrowForWard type="mid" thin color={palette.offer} />
          </Touchable>
        ))}
        {enjoyedOffers.length > 0 && (
          <Text style={styles.heading}>{I18n.t('cart.promotionBottomSheetEnjoyedTitle')}</Text>
        )}
        {enjoyedOffers.map(({ promoNumber, message, longMessage }, index) => (
          <View
            key={`${promoNumber}_${index}`}
            {...testID(TestIds.btnCartComponentsPromotionbottomsheetTouchableOpacity2)}
            style={[styles.card, styles.enjoyed]}
          >
            <View style={styles.texts}>
              <Text style={styles.name}>{`✓ ${message ?? ''}`}</Text>
              {!!longMessage && <Text style={styles.text}>{longMessage}</Text>}
            </View>
          </View>
        ))}
      </ScrollView>
    </AutoOpenSheet>
  );
}

const styles = StyleSheet.create({
  title: {
    ...textStyles.heading,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderColor: palette.line,
    textAlign: 'center',
  },
  list: { gap: 8, padding: 16 },
  heading: { ...textStyles.subheading, marginTop: 4 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 12, borderRadius: 10 },
  missed: { borderWidth: 1, borderColor: palette.line },
  enjoyed: { backgroundColor: featureColors.cart.missedOffer },
  texts: { flex: 1, gap: 2 },
  name: { ...textStyles.subheading, color: palette.offer },
  text: textStyles.caption,
});
