/*
 * Draws a bar with a title that says how much is missing for free delivery, or that it has been
 * reached. One percentage drives the bar's width, the wording, the colours and whether the button
 * to the AddOnOffers screen can appear.
 */
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { formatMoney } from '@/components/kit/Money';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /** The amount that counts towards free delivery. */
  value: number;
  /** The amount still missing for free delivery. */
  total: number;
  /**
   * Makes the bar full whatever the amounts are, so they may even be NaN then.
   */
  isFreeDeliveryCharge?: boolean;
  isHD?: boolean;
  /** The shop itself delivers, so the shopper can add more of its products. */
  rozoravoDelivery?: boolean;
  titleStyle?: StyleProp<TextStyle>;
}

/**
 * In percent, so that the bar shows a little colour even when nothing counts yet.
 */
const MIN_SHARE = 4.8;

/** The progress towards free delivery. */
export function Progress({ value, total, isFreeDeliveryCharge, isHD, rozoravoDelivery, titleStyle }: Props) {
  const navigation = useAppNavigation();
  // The whole is total + value, as total is only what is missing: 300 with 100 missing gives 75.
  // With 0 and 0 the division gives NaN, which becomes 0 and then 4.8. If 300 counts and nothing
  // is missing, the share is 100, so delivery is shown as free even without the flag.
  const share = isFreeDeliveryCharge ? 100 : Math.max(MIN_SHARE, (100 * value) / (total + value) || 0);
  const isFree = share >= 100;
  // Completes the translation keys below, such as cart$.yeahFreeDeliveryHD; an unset isHD gives
  // the CC wording.
  const mode = isHD ? 'HD' : 'CC';
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text style={[styles.title, isFree && styles.free, titleStyle]}>
          {isFree
            ? I18n.t(`cart$.yeahFreeDelivery${mode}`)
            : I18n.t(`cart$.deliveryFeeProgress${mode}`, { n: formatMoney(total) })}
        </Text>
        <View style={styles.track}>
          <View style={[styles.fill, isFree && styles.full, { width: `${share}%` }]} />
        </View>
      </View>
      {!isFree && rozoravoDelivery && (
        <CustomTouchableOpacity
          {...testID(TestIds.btnAddOnOffers)}
          visibleSize={26}
          onPress={() => navigation.navigate('AddOnOffers')}
          style={styles.button}
        >
          <Text style={styles.label}>{I18n.t(`cart$.buyMoreGetFree${mode}`)}</Text>
        </CustomTouchableOpacity>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  texts: { flex: 1, gap: 6 },
  title: { ...textStyles.tag, color: palette.brand },
  free: { color: featureColors.cart.freeDelivery },
  track: { height: 5, overflow: 'hidden', borderRadius: 5, backgroundColor: palette.line },
  fill: { height: 5, borderRadius: 5, backgroundColor: palette.active },
  full: { backgroundColor: featureColors.cart.freeDeliveryBar },
  button: {
    height: 26,
    justifyContent: 'center',
    paddingHorizontal: 15,
    borderRadius: 13,
    backgroundColor: palette.brand,
  },
  label: { ...textStyles.tag, color: palette.onDark },
});
