import { useSelector } from 'react-redux';
import { hasCouponOverview } from '@/components/coupons/wallet';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { I18n } from '@/i18n';
import { TestIds } from '@/utils/testIds';
import { TitleRow } from './TitleRow';
import { UsableCoupons, useUsableCoupons } from './UsableCoupons';

/** All usable coupons and vouchers, if the shop has enabled a separate card for them. */
export function ECouponEVocuher() {
  const hasOverview = useSelector(hasCouponOverview);
  const isEmpty = useUsableCoupons().length === 0;
  const { singlePush } = useAppNavigation();
  if (!hasOverview || isEmpty) return null;
  return (
    <ShadowCard elevation={6} opacity={0.12}>
      <TitleRow id={TestIds.myAccountButtonECouponToCouponList} onPress={() => singlePush('CouponList')}>
        {I18n.t('myAccount.eCouponEVoucher')}
      </TitleRow>
      <UsableCoupons />
    </ShadowCard>
  );
}
