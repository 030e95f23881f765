import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { EstampCampaign } from '@/services/account/records';
import type { RootState } from '@/store/reducers';
import { stampBalanceOf, stampCountText } from '@/utils/coupons/stamps';
import { TestIds, testID } from '@/utils/testIds';
import { TitleRow } from './TitleRow';

function Campaign({ campaign }: { campaign: EstampCampaign }) {
  const { singlePush } = useAppNavigation();
  const { estampCampaignCode = '', title, banner } = campaign;
  return (
    <Touchable
      {...testID(TestIds.btnEstampDetails)}
      onPress={() => singlePush('EStampDetail', { estampType: estampCampaignCode })}
      style={styles.campaign}
    >
      <View style={styles.picture}>
        <Image
          source={banner?.media?.url ? { uri: banner.media.url } : Images.eStampIcon}
          resizeMode={banner?.media?.url ? 'cover' : 'contain'}
          style={banner?.media?.url ? styles.banner : styles.icon}
        />
      </View>
      <Text {...testID(TestIds.txtMyAccEstampTitle)} numberOfLines={2} style={styles.title}>
        {title}
      </Text>
      <View style={styles.badge}>
        <Text
          {...testID(TestIds.txtMyAccEstampNumber)}
          aria-label={stampCountText(stampBalanceOf(campaign))}
          style={styles.count}
        >
          {stampBalanceOf(campaign)}
        </Text>
      </View>
    </Touchable>
  );
}

/** The stamps that the member has collected in each campaign. */
export function EStamps() {
  const campaigns = useSelector(({ account }: RootState) => account.eStampList?.entries);
  const { singlePush } = useAppNavigation();
  if (!campaigns?.length) return null;
  return (
    <ShadowCard {...testID(TestIds.viewEstamp)} elevation={6} opacity={0.12}>
      <TitleRow id={TestIds.btnToEstamp} onPress={() => singlePush('EStampList')}>
        {I18n.t('myAccount.EStamp')}
      </TitleRow>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
        {campaigns.map((campaign) => (
          <Campaign key={campaign.estampCampaignCode} campaign={campaign} />
        ))}
      </ScrollView>
    </ShadowCard>
  );
}

const BADGE = 44;
const styles = StyleSheet.create({
  row: { gap: 10, paddingHorizontal: 16, paddingBottom: 16 },
  campaign: { width: 200, borderRadius: 10, borderWidth: 1, borderColor: palette.line, overflow: 'hidden' },
  picture: { height: 84, alignItems: 'center', justifyContent: 'center', backgroundColor: palette.accentTint },
  banner: { width: '100%', height: '100%' },
  icon: { width: 40, height: 40 },
  title: { ...textStyles.label, margin: 10 },
  badge: {
    position: 'absolute',
    top: 8,
    right: 8,
    width: BADGE,
    height: BADGE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderRadius: BADGE / 2,
    borderColor: palette.brand,
    backgroundColor: palette.card,
    pointerEvents: 'none',
  },
  count: { ...textStyles.subheading, color: palette.brand },
});
