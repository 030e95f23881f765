import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { customerChatUrl } from './customerChatUrl';

/** Interval (ms) at which the app checks for unread chat messages. */
const REFRESH = 60_000;

/** Opens the customer chat, and shows the number of unread messages. */
export function ChatButton({ bottom }: { bottom: number }) {
  const unread = useSelector(({ base }: RootState) => base.omniChatUnreadCount ?? 0);
  const { navigate, isFocused } = useAppNavigation();
  const isOnScreen = useIsFocused();
  const picture = MessageCatalog.getMessage(FeatureFlags.enableAIOmnichat() ? 'OMNICHAT_AI_ICON' : 'OMNICHAT_ICON');
  // Only this button shows the number.
  useEffect(() => {
    if (!isOnScreen) return undefined;
    AppStore.dispatch(BaseActions.getOmniChatUnreadMessage(REFRESH));
    return () => void AppStore.dispatch(BaseActions.getOmniChatUnreadMessage(0));
  }, [isOnScreen]);

  const openChat = async () => {
    FAEventLogger.sendChatboxLaunchLog('my_account');
    FAEventLogger.sendScreenViewEvent(
      { screen_class: 'others', screen_name: 'others_online chat', content_group: 'others' },
      false,
    );
    const url = await customerChatUrl();
    if (isFocused()) navigate('WebviewToCart', { url });
  };
  return (
    <Touchable
      {...testID(TestIds.myAccountButtonOmnichat)}
      accessibilityLabel={[I18n.t('myAccount.chat'), unread > 0 && unread].filter(Boolean).join(', ')}
      onPress={() => void openChat()}
      style={[styles.button, { bottom }]}
    >
      {picture ? (
        <Image source={{ uri: picture }} style={styles.picture} />
      ) : (
        <Image source={Images.omniChat} style={styles.icon} />
      )}
      {unread > 0 && (
        <View style={styles.badge}>
          <Text style={styles.count}>{unread > 99 ? `${unread}+` : unread}</Text>
        </View>
      )}
    </Touchable>
  );
}

/** Width and height of the button. */
export const CHAT_BUTTON_SIZE = 56;
const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: 16,
    width: CHAT_BUTTON_SIZE,
    height: CHAT_BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: CHAT_BUTTON_SIZE / 2,
    backgroundColor: palette.brand,
    boxShadow: `0 2px 8px ${blackAlpha(0.25)}`,
  },
  picture: { width: CHAT_BUTTON_SIZE, height: CHAT_BUTTON_SIZE, borderRadius: CHAT_BUTTON_SIZE / 2 },
  icon: { width: 30, height: 30 },
  badge: {
    position: 'absolute',
    top: -4,
    right: -4,
    minWidth: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 5,
    borderRadius: 10,
    backgroundColor: palette.alert,
  },
  count: { ...textStyles.badge, color: palette.onDark },
});
