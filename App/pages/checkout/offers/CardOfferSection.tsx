import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { isRemote } from '@/components/kit/image/url';
import { formatMoney } from '@/components/kit/Money';
import { palette, featureColors, textStyles } from '@/components/theme';
import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { BankOfferRecord } from '@/services/cart/records';
import { findHybrisErrorMessage } from '@/services/http/errorMessages';
import {
  canEnjoyCFOffer,
  cfPointEarn,
  isAppliedStaffDiscount,
  isStaffDiscountLayoutEnabled,
} from '@/store/bank-offers/bankOffers';
import type { RootState } from '@/store/reducers';
import { ifHalvardDeliveryExist } from '@/utils/cart/deliveryGroups';

interface LineProps {
  isApplied: boolean;
  text: string;
  children?: ReactNode;
}
/** A benefit of the card, with a mark that shows whether it applies. */
const Line = ({ isApplied, text, children }: LineProps) => (
  <View style={styles.line}>
    <Image source={isApplied ? Images.bankPromotionCheck : Images.bankPromotionCross} style={styles.mark} />
    <View style={styles.words}>
      <Text style={[styles.text, !isApplied && styles.missed]}>{text}</Text>
      {children}
    </View>
  </View>
);

function StaffDiscount({ balance }: { balance: number }) {
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  const isLeft = balance > 0;
  return (
    <Line isApplied={isAppliedStaffDiscount() && isLeft} text={I18n.t('vop.staffDiscount')}>
      <Text style={[styles.balance, !isLeft && styles.usedUp]}>
        {I18n.t('vop.balance')}: {formatMoney(balance)}{' '}
        {!isLeft && `(${I18n.t('vop.staffDiscountInsufficientBalance')})`}
      </Text>
      {FeatureFlags.enableSupplierInfoDisplay() && ifHalvardDeliveryExist(cart) && (
        <Text style={styles.balance}>{I18n.t('cart.staffDiscount.hlv.supplier.remark')}</Text>
      )}
    </Line>
  );
}

interface Props {
  /** The first offer for the card. */
  offer?: BankOfferRecord;
  balance?: number;
  /** The offers that need the card. */
  children: ReactNode;
}

/** The member's linked card and its benefits. */
export function CardOfferSection({ offer, balance, children }: Props) {
  const isStaff = useSelector(({ vop }: RootState) => vop.isStaff);
  const earnsExtraPoints = useSelector(canEnjoyCFOffer);
  const url = offer?.banner?.url;
  const cardImage = url ? EnvConfig.HYBRIS_K7_URL + url : findHybrisErrorMessage('VOP_CARD_FACE');
  return (
    <View>
      <View style={styles.header}>
        {isRemote(cardImage) && <Image source={{ uri: cardImage }} resizeMode="contain" style={styles.face} />}
        <Text style={styles.title}>{I18n.t('vop.vpCard')}</Text>
      </View>
      {isStaffDiscountLayoutEnabled() && (
        <>
          <Line
            isApplied={earnsExtraPoints}
            text={I18n.t('vop.extraCFPoints').replace('{R1}', String(cfPointEarn() ?? ''))}
          />
          {isStaff && balance !== undefined && <StaffDiscount balance={balance} />}
        </>
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  face: { width: 32, height: 32 },
  title: { ...textStyles.label, flex: 1 },
  line: { flexDirection: 'row', gap: 10, paddingVertical: 6 },
  mark: { width: 20, height: 20 },
  words: { flex: 1 },
  text: textStyles.body,
  missed: { color: palette.quietText },
  balance: textStyles.caption,
  usedUp: { color: featureColors.urgent },
});
