import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { StampCard } from '@/components/coupons/StampCard';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { I18n } from '@/i18n';
import type { RootState } from '@/store/reducers';
import { canRedeemNow } from '@/utils/coupons/stamps';
import { TestIds } from '@/utils/testIds';
import { TitleRow } from './TitleRow';

/** Maximum number of stamp cards on the tab. The title leads to all of them. */
const MAX_CARDS = 5;

/** The stamp cards that can be redeemed now. */
export function ECoupon() {
  const cards = useSelector(({ base }: RootState) => base.profileInfo?.loyaltyInformation?.estampList);
  const { singlePush } = useAppNavigation();
  if (!cards?.length) return null;
  const current = cards.filter((card) => canRedeemNow(card));
  return (
    <ShadowCard elevation={6} opacity={0.12}>
      <TitleRow id={TestIds.btnMyaccountComponentsEcouponTouchableOpacity1} onPress={() => singlePush('StampList')}>
        {`${I18n.t('myAccount.stampCards')} (${current.length})`}
      </TitleRow>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
        {current.slice(0, MAX_CARDS).map((card, index) => (
          <View key={`StampCard-${index}`} style={styles.card}>
            <StampCard data={card} fromAccount />
          </View>
        ))}
      </ScrollView>
    </ShadowCard>
  );
}

const styles = StyleSheet.create({
  row: { gap: 10, paddingHorizontal: 16, paddingBottom: 12 },
  card: { width: 300 },
});
