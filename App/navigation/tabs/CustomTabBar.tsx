/*
 * Draws the app's own tab bar and turns a touch into navigation. A press first highlights the tab
 * through local state, and only after a frame does it reach the shared press handler and the
 * navigator, whose index then decides the highlight again. The measured size of the bar goes to
 * the store for other screens and to local state for the width of the tabs. Login adds two things:
 * the unread news count is requested, and a short greeting pops up at the account tab.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { useContext, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ACCOUNT } from '@/analytics/events/FAEventNames';
import { KeyboardHeight } from '@/components/keyboard/KeyboardAvoider';
import { Popover } from '@/components/kit/Popover';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, blackAlpha, featureColors, textStyles } from '@/components/theme';
import { I18n, inLanguage } from '@/i18n';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import CustomModuleActions from '@/store/home/slice';
import NewsActions from '@/store/news/slice';
import type { RootState } from '@/store/reducers';
import { testID, testIDNavBar } from '@/utils/testIds';
import { TAB_COLORS } from './tabColors';
import { createTabPressHandler, isTabSelectionEnabled } from './tabPress';
import { useIsShopClosed } from './useIsShopClosed';

const { dispatch } = AppStore;

const PADDING_BOTTOM = 3;
/**
 * The safe area counts only for 'ios', and never takes the padding below 3: an inset of 34 gives
 * 34, an inset of 0 gives 3. Other platforms get 3 whatever the inset.
 */
export const getTabBarPaddingBottom = (safeAreaBottom?: number, platform = 'android') =>
  platform === 'ios' && typeof safeAreaBottom === 'number' ? Math.max(PADDING_BOTTOM, safeAreaBottom) : PADDING_BOTTOM;

interface Widths {
  deviceWidth?: number;
  /** 0 until the bar has been measured. */
  tabBarWidth: number;
  tabCount: number;
}
/**
 * Shares the measured width equally: 400 for 5 tabs gives 80 each. Before the first measurement a
 * fifth of the window stands in, so 390 gives 78. With neither width known, no style is set and
 * the tab takes its natural width.
 */
export function getTabItemWidthStyle({ deviceWidth, tabBarWidth, tabCount }: Widths) {
  if (tabBarWidth > 0 && tabCount > 0) return { width: tabBarWidth / tabCount };
  return deviceWidth ? { width: deviceWidth / 5 } : undefined;
}

const GREETING_TIME = 5000;
/** True for a moment after the shopper has logged in. */
function useGreeting(isLogin: boolean) {
  const [isShown, setIsShown] = useState(false);
  // Starts with the current login state, so a bar that mounts for a shopper who is already logged
  // in shows no greeting. Only a change from false to true counts as new.
  const wasLogin = useRef(isLogin);
  useEffect(() => {
    const isNew = isLogin && !wasLogin.current;
    wasLogin.current = isLogin;
    setIsShown(isNew);
    if (!isNew) return undefined;
    const timer = setTimeout(() => setIsShown(false), GREETING_TIME);
    // Logging out or unmounting within the 5 seconds clears the timer, so an old one can't cut
    // short the greeting of a later login.
    return () => clearTimeout(timer);
  }, [isLogin]);
  return isShown;
}

function Greeting({ onWidth }: { onWidth: (width: number) => void }) {
  const firstName = useSelector(({ base }: RootState) => base.profileInfo?.defaultAddress?.firstName);
  // The name is missing until the profile has a default address, and then only the greeting word
  // shows. Chinese puts the name first, hence the reversed copy.
  const words = [I18n.t('hello'), typeof firstName === 'string' ? firstName : ''];
  return (
    <Text onLayout={({ nativeEvent }) => onWidth(nativeEvent.layout.width)} style={styles.greeting}>
      {inLanguage({ en: words, zt: words.toReversed() }).join(' ')}
    </Text>
  );
}

/**
 * Like the positions below, this depends on the order of the screens in the navigator. Moving a
 * tab means changing these numbers too.
 */
const ACCOUNT_TAB = 4;
/** The positions of "My list" and the cart, which use the whole window. */
const TABS_WITHOUT_BAR = [2, 3];

interface Props extends Pick<BottomTabBarProps, 'state' | 'descriptors' | 'navigation'> {
  safeAreaBottom?: number;
}

/** The app's own tab bar. */
export function CustomTabBar({ state, descriptors, navigation, safeAreaBottom }: Props) {
  const { width: deviceWidth } = useWindowDimensions();
  const isLogin = useSelector(({ base }: RootState) => Boolean(base.isLogin));
  const isClosed = useIsShopClosed();
  const isTyping = useContext(KeyboardHeight) > 0;
  const [tabBarWidth, setTabBarWidth] = useState(0);
  const [helloOffset, setHelloOffset] = useState(0);
  // Passed as an initializer, so one handler lives as long as the bar and presses from different
  // renders reach the same object. The effect below returns its dispose function as the cleanup.
  const [press] = useState(createTabPressHandler);
  const showHello = useGreeting(isLogin);
  const [touched, setTouched] = useState<number>();
  // The touched tab wins until its press has been dealt with. Position 0 is a valid touch, so this
  // must be ?? and not ||.
  const selected = touched ?? state.index;

  useEffect(() => press.dispose, [press]);
  useEffect(() => {
    if (isLogin) dispatch(NewsActions.getNewsUnreadCount());
  }, [isLogin]);

  // Has to stay below the hooks, which must run in every render. The component stays mounted while
  // it shows nothing, so the measured width is still there when the bar returns. It tests the
  // navigator's index, not the touched tab, so the bar remains until the page has really opened.
  if (isClosed || isTyping || TABS_WITHOUT_BAR.includes(state.index)) return null;

  // The press handler hears of every press that gets here, also one on the focused tab, which is
  // what a double press on home needs. Only then do the checks stop presses that must not
  // navigate. "My list" opens a page of its own instead of its tab.
  const openTab = (routeName: string, isFocused: boolean) => {
    const onHomeDoublePress = () => void dispatch(CustomModuleActions.setHomeScrollToTopFromDoublePressTab(true));
    press.handle({ routeName, isFocused, isLogin, navigation, onHomeDoublePress });
    if (isFocused || !isTabSelectionEnabled(routeName, isLogin)) return;
    if (routeName === 'MyList') navigation.navigate('MyListPage');
    else navigation.navigate(routeName, { cameFrom: ACCOUNT });
  };
  /** Rendering a page takes a while, so the touched tab is highlighted first. */
  const onPress = (position: number, routeName: string) => {
    setTouched(position);
    // A page that has just been swiped away can still be focused. It must not prevent the tab from opening.
    const isInFront = navigation.isFocused();
    // The frame callback alone would run before the highlight is painted; the timeout inside it
    // lets the paint go first. Focus is worked out at the end of the wait: with home open, quick
    // taps on 1 and then 0 open tab 1 first, and the second tap sees index 1, so it opens home
    // again.
    requestAnimationFrame(() =>
      setTimeout(() => {
        // Not `state`: a busy phone reports several taps at once, so another tab may have opened since the press. A
        // link or push message may also have opened a page, which the tab would close.
        if (!isInFront || navigation.isFocused()) openTab(routeName, position === navigation.getState().index);
        // Hands the highlight back to the navigator's index, also when the press opened nothing.
        setTouched(undefined);
      }),
    );
  };

  return (
    <View
      role="tablist"
      onLayout={({ nativeEvent: { layout } }) => {
        // In browsers, the bar has no size while another screen covers it.
        if (layout.height === 0) return;
        dispatch(BaseActions.setTabBarLayout(layout));
        setTabBarWidth(layout.width);
      }}
      style={[styles.bar, { paddingBottom: getTabBarPaddingBottom(safeAreaBottom) }]}
    >
      {state.routes.map(({ key, name }, position) => {
        const focused = position === selected;
        // A label can also be a render function, which this bar doesn't call; it then falls back
        // to the title, and without a title to the route name.
        const { tabBarLabel, title = name, tabBarIcon } = descriptors[key]?.options ?? {};
        const label = I18n.textOf(typeof tabBarLabel === 'string' ? tabBarLabel : title);
        const color = focused ? TAB_COLORS.active : TAB_COLORS.inactive;
        const tab = (
          <Touchable
            {...testID(testIDNavBar(position).accessibilityLabel)}
            role="tab"
            aria-selected={focused}
            onPress={() => onPress(position, name)}
            style={styles.tab}
          >
            {tabBarIcon?.({ focused, color, size: 36 })}
            <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={[styles.label, { color }]}>
              {label}
            </Text>
          </Touchable>
        );
        // The account tab is wrapped only for a logged-in shopper. The popover is moved by a share
        // of the greeting's measured width: 100 gives an offset of 30, while 80 or less takes the
        // smaller share, so 80 gives 16.
        return (
          <View key={key} style={getTabItemWidthStyle({ deviceWidth, tabBarWidth, tabCount: state.routes.length })}>
            {position === ACCOUNT_TAB && isLogin ? (
              <Popover
                visible={showHello}
                backgroundColor={featureColors.tabs.greeting}
                offset={helloOffset}
                content={
                  showHello && <Greeting onWidth={(width) => setHelloOffset(width * (width > 80 ? 0.3 : 0.2))} />
                }
              >
                {tab}
              </Popover>
            ) : (
              tab
            )}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    paddingTop: 5,
    borderTopLeftRadius: 30,
    borderTopRightRadius: 30,
    backgroundColor: palette.card,
    boxShadow: `0 -2px 8px ${blackAlpha(0.1)}`,
  },
  tab: { alignItems: 'center' },
  label: { ...textStyles.badge, ...font('Roboto-Bold') },
  greeting: { ...textStyles.body, maxWidth: 189, color: palette.onDark },
});
