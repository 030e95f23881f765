/*
 * Wraps a page's dynamic import so that something useful is on the screen while the code loads or
 * after loading has failed. `screen` turns a look into a pair of placeholder components and hands
 * them with the loader to `lazyComponent`. Both placeholders share a frame that draws the
 * substitute header and moves the focus when it mounts. A caller's own `Waiting` replaces only the
 * loading state, so a failure still appears in the shared frame.
 */
import { NavigationContext } from '@react-navigation/native';
import { useContext, useLayoutEffect, useRef, type ComponentType, type PropsWithChildren } from 'react';
import { ActivityIndicator, Pressable, StatusBar, StyleSheet, View, type HostInstance } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { lazyComponent } from '@/components/kit/lazyComponent';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import { moveFocusToReplacement } from '@/platform/focus';

interface Look {
  /** The page's own header has the page's background colour. */
  isLight?: boolean;
}

/**
 * A placeholder for a page's header while the page's code is loading, so that there is a back button immediately on a
 * slow connection. The real header's code would delay the first page.
 */
function Bar({ isLight = false }: Look) {
  // Reading the context directly gives undefined outside a navigator, where `useNavigation` would
  // throw. The nearest navigator counts: a tab nested in a stack sees the tab state and gets no
  // bar. All hooks stand above the early return, because React needs the same hooks in each
  // render.
  const navigation = useContext(NavigationContext);
  const { top } = useSafeAreaInsets();
  const isExpress = useIsExpress();
  // Tabs have no such header.
  if (navigation?.getState()?.type !== 'stack') return null;
  // Dark means the icons, not the ground. A light page or the express theme gets a dark arrow and
  // dark status bar text; with both flags false, both are light.
  const isDark = isLight || isExpress;
  return (
    <View style={{ height: top + HEIGHT, paddingTop: top }}>
      <StatusBar barStyle={isDark ? 'dark-content' : 'light-content'} />
      {!isLight && <HeaderBackground type={isExpress ? 'express' : 'lmtBlue'} style={styles.ground} />}
      {navigation.canGoBack() && (
        <Pressable
          role="button"
          aria-label={I18n.t('accessibility_go_back_button')}
          onPress={navigation.goBack}
          style={styles.back}
        >
          <View style={[styles.arrow, { borderColor: isDark ? palette.text : palette.onDark }]} />
        </Pressable>
      )}
    </View>
  );
}

const Indicator = () => <ActivityIndicator color={palette.brand} style={styles.centre} />;

/**
 * `Page` is created once for each call and not during rendering, so its identity is stable and a
 * new render does not remount it.
 */
const looksOf = (look: Look) => {
  function Page({ children }: PropsWithChildren) {
    const view = useRef<HostInstance>(null);
    // Runs once on mount, before the browser paints. Whatever `moveFocusToReplacement` returns
    // becomes the effect's cleanup.
    useLayoutEffect(() => (view.current ? moveFocusToReplacement(view.current) : undefined), []);
    return (
      <View ref={view} style={[styles.page, look.isLight && styles.light]}>
        <Bar {...look} />
        {children}
      </View>
    );
  }
  return {
    name: 'screen',
    Waiting: () => (
      <Page>
        <Indicator />
      </Page>
    ),
    // The bar stays above the error, so going back remains possible without a successful retry.
    Failed: ({ retry }: { retry: () => void }) => (
      <Page>
        <NetErrorButton isPage onPress={retry} />
      </Page>
    ),
  };
};

/** A loading indicator without a header. */
export const Spinner = () => (
  <View style={styles.page}>
    <Indicator />
  </View>
);

/** A screen whose code is loaded when it is first opened. */
export const screen = <Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
  { Waiting, ...look }: Look & { Waiting?: ComponentType } = {},
) => lazyComponent(load, { ...looksOf(look), ...(Waiting && { Waiting }) });

/**
 * `Bar` and `styles` use these constants. `Bar` may stand above them because it reads them only
 * when it renders, after the module has been evaluated.
 */
const HEIGHT = 44;
const STROKE = 2.4;
/**
 * 11 + 2.4 = 13.4, so the square's top is (44 - 13.4) / 2 = 15.3 and its left is 30 - 6.7 = 23.3,
 * which centres it at 30 across and 22 down. The turn by 45 degrees makes the corner of the left
 * and bottom borders point left.
 */
const ARROW = 11 + STROKE;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  light: { backgroundColor: palette.card },
  ground: { height: '100%' },
  back: { width: 52, height: HEIGHT },
  arrow: {
    position: 'absolute',
    top: (HEIGHT - ARROW) / 2,
    left: 30 - ARROW / 2,
    width: ARROW,
    height: ARROW,
    borderLeftWidth: STROKE,
    borderBottomWidth: STROKE,
    transform: [{ rotate: '45deg' }],
  },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
});
