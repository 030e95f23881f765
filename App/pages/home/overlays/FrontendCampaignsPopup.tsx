import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { SELECT_PROMOTION, VIEW_PROMOTION } from '@/analytics/events/FAEventNames';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { inLanguage } from '@/i18n';
import { handleDeeplinkJump, handleFullScreenAdLink } from '@/navigation/links/DeepLinkRouter';
import { DeviceStore } from '@/platform/storage';
import type { InsiderPopupBanner } from '@/services/home/records';
import AppStore from '@/store/AppStore';
import NotificationActions from '@/store/notification/slice';

interface Props {
  campaign: InsiderPopupBanner;
  closePopupHandle: () => void;
}

const SHOWN_KEY = 'ELIGIBLE_DURATION_START_DATE';
const SECONDS = 5;
const LONGEST_NAME = 100;

/** Whether enough time has passed since the last campaign. If so, restarts the interval. */
async function mayShow({ eligibleDuration = '' }: InsiderPopupBanner) {
  const now = Date.now();
  const elapsed = now - Number(await DeviceStore.getItem(SHOWN_KEY));
  const minimumPause = eligibleDuration === '' ? 0 : Number.parseInt(String(eligibleDuration), 10);
  if (minimumPause !== 0 && !(elapsed >= minimumPause)) return false;
  await DeviceStore.setItem(SHOWN_KEY, String(now));
  return true;
}

function campaignPromotion({ targetPromotion = '', media, mediaForApp }: InsiderPopupBanner) {
  const code = media?.code ?? mediaForApp?.code ?? '';
  return {
    creative_name: `${targetPromotion.split('_').slice(0, 2).join('_')}_${code}`.slice(0, LONGEST_NAME),
    creative_slot: 'Homepage_popup',
    promotion_name: `${targetPromotion}_${inLanguage({ en: 'en', zt: 'zh' })}`,
    promotion_id: targetPromotion,
  };
}

/** The image of a campaign. It closes automatically after a few seconds. */
export function FrontendCampaignsPopup({ campaign, closePopupHandle }: Props) {
  const [isShown, setIsShown] = useState(false);
  const [secondsLeft, setSecondsLeft] = useState(SECONDS);

  const showCampaign = useEffectEvent((isHere: () => boolean) => {
    const { deeplink } = AppStore.getState().notification;
    if (deeplink !== null) {
      AppStore.dispatch(NotificationActions.setDeepLinkPath(null));
      handleDeeplinkJump(deeplink);
    }
    mayShow(campaign).then(
      (mayOpen) => {
        if (!isHere()) return;
        if (mayOpen) setIsShown(true);
        else closePopupHandle();
      },
      () => closePopupHandle(),
    );
    FAEventLogger.sendFAEventLog(VIEW_PROMOTION, campaignPromotion(campaign));
  });
  useEffect(() => {
    let isHere = true;
    showCampaign(() => isHere);
    const timer = setInterval(() => setSecondsLeft((seconds) => seconds - 1), 1000);
    return () => {
      isHere = false;
      clearInterval(timer);
    };
  }, []);
  const end = useEffectEvent(closePopupHandle);
  useEffect(() => {
    if (secondsLeft <= 0) end();
  }, [secondsLeft]);

  function openCampaign() {
    const { appLink } = campaign;
    if (!appLink) return;
    FAEventLogger.sendFAEventLog(SELECT_PROMOTION, campaignPromotion(campaign));
    closePopupHandle();
    setTimeout(() => (/^https?:/.test(appLink) ? handleDeeplinkJump(appLink) : handleFullScreenAdLink(appLink)), 0);
  }

  if (!isShown) return null;
  return (
    <View style={styles.body}>
      <View style={styles.backdrop} />
      <View>
        <Touchable accessibilityLabel={campaign.name} pressedOpacity={1} onPress={openCampaign}>
          <Image source={{ uri: campaign.mediaForApp?.url }} style={styles.picture} />
        </Touchable>
        <Touchable visibleSize={28} onPress={closePopupHandle} style={styles.skip}>
          <Text style={styles.label}>
            {`${I18n.t('frontend_campaigns_popup_skip')} `}
            <Text style={styles.countdown}>{secondsLeft}</Text>
          </Text>
        </Touchable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  body: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  backdrop: { position: 'absolute', inset: 0, opacity: 0.7, backgroundColor: palette.disabled },
  picture: { width: 300, height: 449, borderRadius: 14 },
  skip: {
    position: 'absolute',
    top: 9,
    right: 9,
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: palette.onDark,
    borderRadius: 14,
    backgroundColor: featureColors.black,
  },
  label: { ...textStyles.tab, color: palette.onDark },
  countdown: { color: featureColors.home.skip },
});
