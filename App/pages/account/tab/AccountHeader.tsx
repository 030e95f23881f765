/*
 * Draws the top row of the account tab. The name comes from the profile in the store, while the
 * parent supplies whether there are unread messages and owns the language sheet. Unread messages
 * show in three ways: the bell rings, a dot appears and the button gets another accessibility
 * label. The settings and messages buttons navigate by themselves.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated, { css, useReducedMotion } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { I18n, inLanguage } from '@/i18n';
import { Images } from '@/images';
import { UXCam } from '@/platform/sdk/uxcam';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /** Whether there are unread messages. */
  haveNoti: boolean;
  /** Opens or closes the language sheet. */
  setShowModal: (isOpen: boolean) => void;
}

/** A greeting, with buttons for the language, the settings and the messages. */
export function AccountHeader({ haveNoti, setShowModal }: Props) {
  // Undefined until a profile is loaded, and the name is then empty.
  const profile = useSelector(({ base }: RootState) => base.profileInfo);
  // The height of the status bar or notch, used as a margin so that the row starts below it.
  const { top } = useSafeAreaInsets();
  const { navigate } = useAppNavigation();
  // True if the shopper has asked the system for less motion. The bell then stays still, and the
  // dot and the label alone tell of new messages.
  const isCalm = useReducedMotion();
  // The default address does not always contain the first name.
  const name = profile?.defaultAddress?.firstName || profile?.firstName || '';
  // Only the word itself. The two languages put the name on different sides of it, so the sentence
  // is put together separately for each.
  const greeting = I18n.t('hello');
  // The event is logged before the screen changes, under the same event name as the shortcuts of
  // AccountCard.
  const openNews = () => {
    FAEventLogger.sendFAEventLog('myaccount_icon', { eventLabel: 'notification' });
    navigate('NewsIndex');
  };
  // The greeting contains the shopper's name, so its view is handed to UXCam to be hidden in
  // recordings. The language button only opens the sheet, and closing it is left to the parent.
  return (
    <View style={[styles.row, { marginTop: top }]}>
      <Text
        {...testID(TestIds.txtMyAccGreeting)}
        ref={(view) => UXCam.occludeSensitiveView(view)}
        role="heading"
        numberOfLines={2}
        maxFontSizeMultiplier={1.2}
        style={styles.greeting}
      >
        {inLanguage({ en: `${greeting}, ${name}!`, zt: `${name} ${greeting}!` })}
      </Text>
      <Touchable
        {...testID(TestIds.btnLanguage)}
        visibleSize={32}
        onPress={() => setShowModal(true)}
        style={styles.language}
      >
        <Image source={Images.languageBtn} style={styles.small} />
        <Text maxFontSizeMultiplier={1.2} style={styles.languageText}>
          {I18n.t('language')}
        </Text>
      </Touchable>
      <Touchable
        {...testID(TestIds.btnSetting)}
        accessibilityLabel={I18n.t('mySetting.setting')}
        onPress={() => navigate('Setting')}
        style={styles.button}
      >
        <Image source={Images.headerSettingIcon} style={styles.icon} />
      </Touchable>
      <Touchable
        {...testID(TestIds.btnSetting)}
        accessibilityLabel={I18n.t(haveNoti ? 'myAccount.newMessages' : 'newsTab')}
        onPress={openNews}
        style={styles.button}
      >
        <Animated.View style={haveNoti && !isCalm && ringing.bell}>
          <Image source={Images.headerEmptyNotiIcon} style={styles.icon} />
        </Animated.View>
        {haveNoti && <View style={styles.dot} />}
      </Touchable>
    </View>
  );
}

/**
 * The buttons are 44 points wide for easy touch, and their icons of 26 leave 9 on each side. With
 * the row's right padding of 6, the last icon ends 15 points from the edge, close to the 16 on the
 * left. The dot covers the icon's upper right corner: it spans 26 to 36 across the button, and the
 * icon ends at 35.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 56, paddingLeft: 16, paddingRight: 6 },
  greeting: { ...textStyles.heading, flex: 1, marginRight: 12, color: palette.onDark },
  language: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 32,
    paddingHorizontal: 10,
    borderRadius: 16,
    backgroundColor: blackAlpha(0.16),
  },
  languageText: { ...textStyles.tab, color: palette.onDark },
  small: { width: 18, height: 18 },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 26, height: 26 },
  dot: {
    position: 'absolute',
    top: 8,
    right: 8,
    width: 10,
    height: 10,
    borderRadius: 5,
    backgroundColor: palette.accent,
  },
});

/**
 * Has to stand above `ringing`, which calls it while the module loads.
 */
const rotationStyle = (rotate: string) => ({ transform: [{ rotate }] });
/**
 * Swings the bell from its top edge, as if it hung there, with each swing smaller than the last:
 * 18, -14, then 8 degrees. It starts and ends at 0, so there is no jump. No repeat count is set,
 * so it rings once, for 900 milliseconds, when the style is applied.
 */
const ringing = css.create({
  bell: {
    transformOrigin: 'top',
    animationName: {
      '0%': rotationStyle('0deg'),
      '20%': rotationStyle('18deg'),
      '45%': rotationStyle('-14deg'),
      '70%': rotationStyle('8deg'),
      '100%': rotationStyle('0deg'),
    },
    animationDuration: 900,
    animationTimingFunction: 'ease-in-out',
  },
});
