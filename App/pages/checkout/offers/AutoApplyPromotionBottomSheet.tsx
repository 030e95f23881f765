import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { LiveRegionText } from '@/components/kit/LiveRegion';
import { PageSwiper, type PageSwiperRef } from '@/components/shell/PageSwiper';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { AutoApplyPromotionECoupon, countCoupons } from './AutoApplyPromotionECoupon';
import { AutoApplyPromotionPromoCode } from './AutoApplyPromotionPromoCode';
import { CountBadge } from './CountBadge';
import { hasCouponsWithCodes } from './ListItem';
import { OfferTabs } from './OfferTabs';
import { usePromotionChoice } from './promotionChoice';

interface Props {
  onClose: () => void;
  /** The shop has applied the offer automatically, so the sheet may say so. */
  isShowAutoAppliedCoupon?: boolean;
}

/**
 * Lets the shopper choose the cart's only promotion: a code, a coupon that the shop offers, or one of the member's own.
 */
export function AutoApplyPromotionBottomSheet({ onClose, isShowAutoAppliedCoupon }: Props) {
  const choice = usePromotionChoice(onClose);
  const hasTabs = useSelector(hasCouponsWithCodes);
  const [page, setPage] = useState(0);
  const [codes, setCodes] = useState(0);
  const coupons = useSelector(countCoupons);
  const pages = useRef<PageSwiperRef>(null);
  const { error } = choice;
  return (
    <View style={styles.sheet}>
      {hasTabs ? (
        <>
          <View style={styles.header}>
            <Text role="heading" style={styles.title}>
              {I18n.t('cart$.promotionCodeECoupon')}
            </Text>
            {/* Tells screen readers that an entered code was accepted. */}
            <View aria-live="polite" collapsable={false}>
              <CountBadge>
                {I18n.t('cart$.promotionCodeAutoAppliedSelected').replace('{R1}', choice.selected ? '1' : '0')}
              </CountBadge>
            </View>
          </View>
          <OfferTabs
            tabs={[
              [I18n.t('cart$.promotionCode'), codes],
              [I18n.t('cart$.eCoupon'), coupons],
            ]}
            page={page}
            onPress={(index) => pages.current?.scrollTo(index)}
          />
        </>
      ) : (
        <Text role="heading" style={[styles.title, styles.centred]}>
          {I18n.t('cart$.promotionCode')}
        </Text>
      )}
      {!!error && <LiveRegionText style={styles.error}>{error}</LiveRegionText>}
      <PageSwiper ref={pages} loop={false} showsPagination={false} onIndexChanged={setPage}>
        <AutoApplyPromotionPromoCode
          choice={choice}
          isShowAutoAppliedCoupon={isShowAutoAppliedCoupon}
          updateCount={setCodes}
        />
        <AutoApplyPromotionECoupon choice={choice} />
      </PageSwiper>
      <HalfRoundButton title={I18n.t('cart$.promotionCodeAutoAppliedConfirm')} onPress={() => void choice.confirm()} />
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 16, paddingTop: 8 },
  title: textStyles.heading,
  centred: { paddingBottom: 12, textAlign: 'center' },
  error: { ...textStyles.body, paddingTop: 12, paddingHorizontal: 16, color: palette.alert },
});
