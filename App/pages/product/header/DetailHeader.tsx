/*
 * Draws the bar at the top of a product's page, with a back or close button, section tabs, and
 * share and cart buttons. It works as the header of a full screen or of a pane: passing
 * `onEmbedClose` selects the pane, which has no tabs or status bar and whose left button calls
 * that function instead of going back. Scrolling drives the visibility of the tabs through the
 * shared value `anim`, without rendering again, whereas the active tab is a prop whose change
 * moves the underline by a transition.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, useState } from 'react';
import { StatusBar, StyleSheet, Text, View } from 'react-native';
import Animated, { css, interpolate, useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { CartBtn } from '@/components/cart/CartBtn';
import { ArrowBack, IconSet } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { getDuoHeaderTopGap } from '@/components/theme/ResponsiveLayout';
import { I18n } from '@/i18n';
import type { GoodsDetail } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import { shareProduct } from './shareProduct';

export const EMBED_BACK_LEFT_INSET = 12;
export const EMBED_BACK_HIT_SLOP = { top: 0, bottom: 0, left: 0, right: 8 };

const tabs = {
  Product: 'goodsDetail.headerProduct',
  Promotion: 'goodsDetail.headerPromotion',
  Suggestion: 'goodsDetail.headerSuggestion',
} as const;
export type HeaderTab = keyof typeof tabs;

interface TabsProps {
  /** The scroll position of the page, which falls to 0 when the page's own tabs come into view. */
  anim: SharedValue<number>;
  active: HeaderTab;
  /**
   * Adds both the Product and the Promotion tab, and the underline.
   */
  hasPromotion?: boolean;
  hasRecommendation?: boolean;
  scrollTo: (section: HeaderTab) => void;
}
interface Props extends TabsProps {
  productData: GoodsDetail;
  fromPdp?: boolean;
  /**
   * Widens the gap at the top through `getDuoHeaderTopGap` and, outside a pane, changes the side
   * spacing of the row.
   */
  duoLandscape?: boolean;
  /** Closes the pane that contains the page. */
  onEmbedClose?: () => void;
}

/** Tabs for the sections of the page. They appear once it has been scrolled, until its own tabs come into view. */
function SectionTabs({ anim, active, hasPromotion, hasRecommendation, scrollTo }: TabsProps) {
  // Measured place of each tab, filled in by `onLayout`. The underline needs it because a long
  // label makes its tab wider than the minimum and shifts the tabs after it. Layouts of zero width
  // are ignored, which keeps the last usable measurement.
  const [layouts, setLayouts] = useState<{ [Tab in HeaderTab]?: { x: number; width: number } }>({});
  // The order here is the order on screen. With recommendations but no promotion, Suggestion
  // stands alone and has no underline.
  const names: HeaderTab[] = [
    ...(hasPromotion ? (['Product', 'Promotion'] as const) : []),
    ...(hasRecommendation ? (['Suggestion'] as const) : []),
  ];
  // Fades the row in over the first 40 points of scrolling: at 20 the opacity is 0.5, and beyond
  // 40 the clamp holds it at 1.
  const fading = useAnimatedStyle(() => ({
    opacity: interpolate(anim.value, [0, 40], [0, 1], 'clamp'),
    // Hides the invisible tabs from touches and screen readers, too.
    display: anim.value > 0 ? 'flex' : 'none',
  }));
  // Reaches full opacity after a single point, so from then on the fade of the surrounding row
  // determines how visible the underline is.
  const underlineStyle = useAnimatedStyle(() => ({ opacity: interpolate(anim.value, [0, 1], [0, 1], 'clamp') }));
  // Until the active tab has been measured, all tabs are taken to have the least width of 280 / 3,
  // about 93.3, which puts the second one at 93.3. `indexOf` gives -1 for an active tab that isn't
  // in the row, and `Math.max` turns that into the first position.
  const { x, width } = layouts[active] ?? { x: Math.max(0, names.indexOf(active)) * LEAST_WIDTH, width: LEAST_WIDTH };
  return (
    <Animated.View role="tablist" style={[styles.tabs, fading]}>
      {names.map((name) => (
        <Touchable
          key={name}
          role="tab"
          aria-selected={name === active}
          onPress={() => scrollTo(name)}
          onLayout={({ nativeEvent: { layout } }) =>
            layout.width && setLayouts((previous) => ({ ...previous, [name]: layout }))
          }
          style={styles.tab}
        >
          <Text numberOfLines={1} style={[styles.tabText, name === active && styles.activeText]}>
            {I18n.t(tabs[name])}
          </Text>
        </Touchable>
      ))}
      {hasPromotion && (
        <Animated.View style={[animatedStyles.underline, { width, transform: [{ translateX: x }] }, underlineStyle]} />
      )}
    </Animated.View>
  );
}

interface ShareCartProps {
  productData?: GoodsDetail;
  lang?: string;
  fromPdp?: boolean;
  flushRight?: boolean;
}

/**
 * The share and cart buttons, also usable outside this header. Without a product, or with one that
 * has no code, a tap on share does nothing, because `shareProduct` returns early.
 */
export const ShareCartBtn = ({ productData, lang, fromPdp, flushRight }: ShareCartProps) => (
  <View style={[styles.actions, { marginRight: flushRight ? 4 : 20 }]}>
    <Touchable
      {...testID(TestIds.btnPdpShare)}
      {...accessibleSettings(I18n.t('accessibility_share_button'))}
      visibleSize={28}
      onPress={() => void shareProduct(productData, lang, fromPdp)}
    >
      <IconSet.IShare color={palette.text} />
    </Touchable>
    <CartBtn theme="light" />
  </View>
);

/** The header of a product's page. */
export default memo(function DetailHeader({ productData, fromPdp, duoLandscape, onEmbedClose, ...sections }: Props) {
  const { goBack } = useNavigation();
  const insets = useSafeAreaInsets();
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  // A pane takes precedence over landscape, so the row never combines both paddings. The top gap
  // below still follows `duoLandscape` alone, in a pane too.
  const isLandscape = Boolean(duoLandscape) && !onEmbedClose;
  const paddingTop = insets.top + getDuoHeaderTopGap(Boolean(duoLandscape), insets);
  return (
    <View style={[styles.header, { paddingTop }]}>
      {!onEmbedClose && <StatusBar translucent backgroundColor="transparent" barStyle="dark-content" />}
      <View style={[styles.row, isLandscape && styles.landscape, onEmbedClose && styles.embedded]}>
        <Touchable
          {...testID(onEmbedClose ? TestIds.btnEmbeddedPdpClose : TestIds.btnPdpGoBack)}
          {...accessibleSettings(
            I18n.t(onEmbedClose ? 'splitView.closeProductDetail' : 'accessibility_go_back_button'),
          )}
          onPress={onEmbedClose ?? goBack}
          style={styles.back}
        >
          <ArrowBack color={palette.text} />
        </Touchable>
        <View style={styles.middle}>{!onEmbedClose && <SectionTabs {...sections} />}</View>
        <ShareCartBtn
          productData={productData}
          lang={lang}
          fromPdp={fromPdp}
          flushRight={isLandscape || Boolean(onEmbedClose)}
        />
      </View>
    </View>
  );
});

/**
 * Declared below the components that use it, which works because they read it while rendering,
 * after the whole module has been evaluated.
 */
const LEAST_WIDTH = 280 / 3;
const HEIGHT = 44;
const styles = StyleSheet.create({
  header: { zIndex: 1, backgroundColor: palette.card },
  row: { flexDirection: 'row', alignItems: 'center', height: HEIGHT },
  landscape: { paddingLeft: 12 },
  embedded: { paddingLeft: EMBED_BACK_LEFT_INSET, paddingRight: 4 },
  back: { width: HEIGHT, height: HEIGHT, alignItems: 'center', justifyContent: 'center' },
  middle: { flex: 1, alignItems: 'center' },
  tabs: { flexDirection: 'row', height: HEIGHT },
  tab: { minWidth: LEAST_WIDTH, alignItems: 'center', justifyContent: 'center' },
  tabText: { ...textStyles.label, color: featureColors.product.tab },
  activeText: { color: palette.brand },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 20 },
});
/**
 * Kept apart from `styles` because the transition properties belong to Reanimated's CSS support.
 * Each render sets the underline's `width` and `translateX` directly, and the transition animates
 * from the old values to the new ones over 300 ms.
 */
const animatedStyles = css.create({
  underline: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    height: 3,
    backgroundColor: palette.brand,
    transitionProperty: ['transform', 'width'],
    transitionDuration: 300,
    transitionTimingFunction: 'ease-in',
  },
});
