import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, featureColors, textStyles } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { BankOfferRecord } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { isAppliedStaffDiscount, isStaffDiscountLayoutEnabled } from '@/store/bank-offers/bankOffers';
import VopActions from '@/store/bank-offers/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  banner: BankOfferRecord;
  /** The remaining staff discount. */
  balance?: number;
}

/** Banner for the bank offers, with a button to link a card. */
export function BankOfferBanner({ banner, balance }: Props) {
  const { navigate } = useAppNavigation();
  const { isEnrolled, isStaff } = useSelector(({ vop }: RootState) => vop);
  const hasLayout = isStaffDiscountLayoutEnabled();
  const hasDiscountToUse = isStaff && Boolean(balance);
  const isInUse = isEnrolled && isAppliedStaffDiscount();
  const isForStaff = hasLayout && hasDiscountToUse && !isInUse;
  const { isMemberDay = false } = banner;
  const isPale = isMemberDay || hasLayout;
  return (
    <View style={styles.banner}>
      <View style={[styles.box, isMemberDay && styles.day]}>
        {!!banner.banner?.url && (
          <Image
            source={{ uri: EnvConfig.HYBRIS_K7_URL + banner.banner.url }}
            resizeMode="contain"
            style={styles.picture}
          />
        )}
        <Text style={styles.text}>{banner.promotionText}</Text>
        {!(isForStaff ? isEnrolled : banner.isEnrolled) && (
          <Touchable
            {...testID(
              isForStaff
                ? TestIds.btnReceivedofferPopupbankofferTouchableOpacity2
                : TestIds.btnReceivedofferPopupbankofferTouchableOpacity1,
            )}
            visibleSize={32}
            onPress={() => {
              AppStore.dispatch(VopActions.setVopComeFrom({ page: 'Checkout' }));
              FAEventLogger.sendFALinkVPCardEventlog();
              navigate('VOPEnrolCard');
            }}
            style={[styles.button, isPale && styles.pale]}
          >
            <Text style={[styles.buttonText, isPale && styles.paleText]}>
              {I18n.t('checkout$.bankPromoEnrolNowText')}
            </Text>
          </Touchable>
        )}
      </View>
      {isForStaff && (
        <View style={[styles.message, isMemberDay && styles.dayMessage]}>
          <Image source={Images.staffDiscountIcon} style={styles.icon} />
          <View style={styles.words}>
            <Text style={styles.title}>{I18n.t('vop.staffDiscountMsgTitle')}</Text>
            <Text style={styles.about}>
              {I18n.t(isEnrolled ? 'vop.staffDiscountEnrolledMsg' : 'vop.staffDiscountNonEnrolledMsg')}
            </Text>
          </View>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { marginVertical: 8, borderRadius: 12, overflow: 'hidden' },
  box: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    backgroundColor: featureColors.offers.banner,
  },
  day: { backgroundColor: palette.accent },
  picture: { width: 40, height: 40 },
  text: { ...textStyles.label, flex: 1 },
  button: {
    justifyContent: 'center',
    minHeight: 32,
    paddingHorizontal: 14,
    borderRadius: 16,
    backgroundColor: palette.brand,
  },
  pale: { backgroundColor: palette.card },
  buttonText: { ...textStyles.tag, color: palette.onDark },
  paleText: { color: palette.brand },
  message: { flexDirection: 'row', gap: 10, padding: 10, backgroundColor: featureColors.offers.staff },
  dayMessage: { backgroundColor: featureColors.offers.staffDay },
  icon: { width: 24, height: 24 },
  words: { flex: 1 },
  title: textStyles.label,
  about: textStyles.caption,
});
