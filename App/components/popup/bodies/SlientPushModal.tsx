import { useEffect, useEffectEvent } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { SELECT_PROMOTION } from '@/analytics/events/FAEventNames';
import { screenNameMap } from '@/analytics/uxcam/UxcamScreenLists';
import { IconSet } from '@/components/icons/IconSet';
import { LiveRegionView } from '@/components/kit/LiveRegion';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { pushNotificationDeepLinkHandle, type PushPayload } from '@/navigation/links/DeepLinkRouter';
import AppStore from '@/store/AppStore';
import type { HidePopup } from '../Popup';

export interface SlientPushOptions {
  message?: string;
  data?: PushPayload;
  /** Seconds until it closes automatically. */
  time?: number;
  onOk: (hidden: HidePopup) => void;
}

/** The promotion behind the message, as analytics identifies it. */
function promotionOf(data: PushPayload) {
  const screen = screenNameMap[AppStore.getState().base.routeName ?? ''];
  return {
    source: 'qorel',
    ...FAEventLogger.getGeneralItemListData('promotionBanner', {
      promotionName: data.eventName ?? '',
      startDate: '',
      endDate: '',
      pageType: screen?.toLowerCase(),
      slotPosition: 'instantpush',
      bannerPosition: 0,
    }),
  };
}

/** A promotion that was pushed while the app was open. It has a link, and closes automatically. */
export function SlientPushModal({
  message = '',
  data = {},
  time = 2,
  onOk,
  hidden,
}: SlientPushOptions & { hidden: HidePopup }) {
  const reportView = useEffectEvent(() => {
    FAEventLogger.sendFAViewPromotionEventlog(promotionOf(data));
    return setTimeout(hidden, time * 1000);
  });
  useEffect(() => {
    const timer = reportView();
    return () => clearTimeout(timer);
  }, []);

  const openPromotion = () => {
    FAEventLogger.sendFAEventLog(SELECT_PROMOTION, promotionOf(data));
    pushNotificationDeepLinkHandle({ ...data, routeFrom: 'slientPushModal' });
    hidden();
  };
  return (
    <LiveRegionView announcement={message} style={styles.bar}>
      <Pressable role="button" onPress={() => onOk(hidden)} style={styles.message}>
        <Text numberOfLines={2} style={styles.text}>
          {message}
        </Text>
      </Pressable>
      <Pressable role="button" onPress={openPromotion} style={styles.action}>
        <Text style={[styles.text, styles.actionText]}>{I18n.t('qorel_snackbar_button_text')}</Text>
        <IconSet.ArrowForWard thin color={palette.accent} type="min" style={styles.arrow} />
      </Pressable>
    </LiveRegionView>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    bottom: 48,
    left: 24,
    right: 24,
    minHeight: 44,
    flexDirection: 'row',
    borderRadius: 5,
    backgroundColor: palette.dark,
  },
  message: { flex: 1, justifyContent: 'center', paddingVertical: 10, paddingLeft: 12 },
  text: { ...textStyles.label, color: palette.onDark },
  action: { minWidth: '25%', flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', paddingRight: 12 },
  arrow: { width: 20, height: 20 },
  actionText: { color: palette.accent },
});
