import { useEffect } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Image } from '@/components/kit/image';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Notice } from '@/components/kit/Notice';
import { Touchable } from '@/components/kit/Touchable';
import { useAnswer } from '@/components/kit/useAnswer';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { ListLoading } from '@/components/loading/ListLoading';
import { palette, textStyles } from '@/components/theme';
import { useColumnMargin } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { EstampCampaign } from '@/services/account/records';
import { UserApi } from '@/services/account/UserApi';
import { mediaUrl } from '@/utils/cart/products';
import { stampBalanceOf, stampCountText, campaignLogoOf, formatPeriod } from '@/utils/coupons/stamps';
import { TestIds, testID } from '@/utils/testIds';

const SCREEN = { screen_class: 'others', screen_name: 'others_estamp', content_group: 'others' };

function Campaign({ campaign }: { campaign: EstampCampaign }) {
  const { singlePush } = useAppNavigation();
  const { estampCampaignCode: estampType = '', title } = campaign;
  const period = formatPeriod(campaign.EStampEarnCampaignStartDate, campaign.EStampEarnCampaignEndDate, 'DD/MM/yyyy');
  return (
    <Touchable
      {...testID(TestIds.btnEstampDetails)}
      onPress={() => singlePush('EStampDetail', { estampType })}
      style={styles.campaign}
    >
      <Image source={{ uri: mediaUrl(campaignLogoOf(campaign)) }} accessibilityLabel="" style={styles.logo} />
      <View style={styles.texts}>
        <Text {...testID(TestIds.txtEstampName)} style={styles.name}>
          {title}
        </Text>
        {!!period && (
          <Text {...testID(TestIds.txtEstampStartEndDate)} style={styles.period}>
            {`${I18n.t('estamp.periodText')} ${period}`}
          </Text>
        )}
      </View>
      <Text
        {...testID(TestIds.txtEstampNumber)}
        aria-label={stampCountText(stampBalanceOf(campaign))}
        style={styles.count}
      >
        {`x${stampBalanceOf(campaign)}`}
      </Text>
    </Touchable>
  );
}

/** All stamp campaigns, with the number of stamps that the member has. */
export default function EStampList() {
  const { answer, state, refresh } = useAnswer({ key: 'stamps', request: UserApi.getEstampList });
  useEffect(() => FAEventLogger.sendScreenViewEvent(SCREEN, false), []);
  const columnMargin = useColumnMargin();
  const campaigns = answer?.entries ?? [];
  const renderEmpty = () => {
    if (answer) return <Notice image={Images.eCoupon_empty} title={I18n.t('estamp.estampEmpty')} />;
    return state === 'failed' ? <NetErrorButton isPage onPress={refresh} /> : <ListLoading hasMore />;
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader title={I18n.t('estamp.estampTitle')} extraComponent={<HeaderBackground type="lmtBlue" />} />
      <ScrollView style={styles.body} contentContainerStyle={[styles.list, { paddingHorizontal: 16 + columnMargin }]}>
        {campaigns.length === 0 && renderEmpty()}
        {campaigns.map((campaign) => (
          <Campaign key={campaign.id ?? campaign.estampCampaignCode} campaign={campaign} />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page },
  list: { flexGrow: 1, gap: 8, paddingVertical: 16 },
  campaign: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  logo: { width: 48, height: 48 },
  texts: { flex: 1, gap: 4 },
  name: textStyles.subheading,
  period: textStyles.caption,
  count: { ...textStyles.total, color: palette.brand },
});
