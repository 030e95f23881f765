import { StatusBar, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { QueueItMemberQrPage } from '@/components/account/QueueItMemberQrPage';
import { addOverlay } from '@/components/popup/overlayList';
import { NoticeButton } from '@/components/shell/NoticePage';
import { palette } from '@/components/theme';
import { WebPage } from '@/components/web-view/WebPage';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { readWaitingRoomToken } from '@/services/waiting-room/readWaitingRoomToken';
import type { RootState } from '@/store/reducers';
import { webHostOf } from '@/utils/links/url';
import { TestIds, testID } from '@/utils/testIds';

function openCard() {
  const close = () => card.remove();
  const card = addOverlay(<QueueItMemberQrPage closeQrCode={close} />, {
    level: 'popup',
    isModal: true,
    isAppWide: true,
    onBack: close,
  });
}

export function QueueItWebview() {
  const { url = '', didGetToken } = useSelector(({ waitingroom }: RootState) => waitingroom.queueItWebViewConfig);
  const isMember = useSelector(
    ({ base }: RootState) => base.isLogin || Boolean(base.profileInfo?.loyaltyInformation?.cardNumber),
  );
  const { top, right, bottom, left } = useSafeAreaInsets();
  const page = url.startsWith('/') ? EnvConfig.APP_URL + url : url;

  const handleNavigation = ({ url: address }: { url: string }) => {
    const token = readWaitingRoomToken(address, page);
    if (token !== undefined) didGetToken?.(token);
  };
  return (
    <View
      style={[styles.page, { paddingTop: top + 50, paddingRight: right, paddingBottom: bottom, paddingLeft: left }]}
    >
      <StatusBar barStyle="dark-content" />
      <WebPage
        source={{ uri: page }}
        accessibilityLabel={I18n.t('waitingRoom.title')}
        startInLoadingState
        // If the web shop redirects the shopper once more, Android only reports the last URL, without the token.
        onShouldStartLoadWithRequest={(request) => {
          handleNavigation(request);
          return true;
        }}
        onNavigationStateChange={handleNavigation}
        // Browsers hide the URL of another site's page from the app, so the page sends it.
        onMessage={({ nativeEvent: { data, url: sender } }) => {
          if (webHostOf(data) === webHostOf(sender)) handleNavigation({ url: data });
        }}
      />
      {isMember && (
        <View {...testID(TestIds.btnAppPagesQueueitwebviewTouchableOpacity1)} style={styles.foot}>
          <NoticeButton label={I18n.t('waitingRoom.openQrCode')} onPress={openCard} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  foot: { alignItems: 'center', paddingVertical: 16, paddingHorizontal: 35 },
});
