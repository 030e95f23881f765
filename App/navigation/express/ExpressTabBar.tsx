import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Badge } from '@/components/cart/Badge';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, blackAlpha, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { ExpressTabBarImages } from '@/images/express/tab-bar';
import type { RootState } from '@/store/reducers';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import { TAB_COLORS } from '../tabs/tabColors';

const HOME = 0;
const CART = 3;

/** The express shop's tab bar, with a raised cart button. */
export function ExpressTabBar({
  state,
  descriptors,
  navigation,
}: Pick<BottomTabBarProps, 'state' | 'descriptors' | 'navigation'>) {
  const { width } = useWindowDimensions();
  const isHomeReady = useSelector(({ base }: RootState) => base.expressHomepageInitDone === true);
  const { index, routes } = state;
  const [lastIndex, setLastIndex] = useState(HOME);
  if (index !== CART && index !== lastIndex) setLastIndex(index);

  // The home page fills the screen while it loads. After a reload another tab can be the first one.
  if (index === CART || (index === HOME && !isHomeReady)) return null;

  const handlePress = (position: number) => {
    const route = routes[position];
    if (!route) return;
    const { defaultPrevented } = navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
    if (position !== index && !defaultPrevented) navigation.navigate(route.name, { ...route.params, lastIndex });
  };
  const cart = routes[CART];
  const labelOf = ({ key, name }: (typeof routes)[number]) => {
    const { tabBarLabel, title = name } = descriptors[key]?.options ?? {};
    return I18n.textOf(typeof tabBarLabel === 'string' ? tabBarLabel : title);
  };

  return (
    <View style={styles.place}>
      <View role="tablist" {...testID(TestIds.deliveryAddressExpressViewNavigationTab)} style={styles.bar}>
        {routes.map((route, position) => {
          const focused = position === index;
          const color = focused ? TAB_COLORS.active : TAB_COLORS.inactive;
          return (
            <Touchable
              key={route.key}
              {...testID(TestIds.deliveryAddressExpressButtonNavigationTab)}
              role="tab"
              aria-selected={focused}
              onPress={() => handlePress(position)}
              style={styles.tab}
            >
              {descriptors[route.key]?.options.tabBarIcon?.({ focused, color, size: ICON })}
              <Text
                {...testID(TestIds.deliveryAddressExpressTextQuickLinks)}
                numberOfLines={1}
                maxFontSizeMultiplier={1.2}
                style={[styles.label, { color }]}
              >
                {labelOf(route)}
              </Text>
            </Touchable>
          );
        })}
      </View>
      {cart && (
        <Touchable
          {...testID(TestIds.deliveryAddressExpressButtonAddNewAddress)}
          {...accessibleSettings(labelOf(cart))}
          onPress={() => handlePress(CART)}
          style={[styles.cart, { right: SIDE + (width - 2 * SIDE) / 8 - CIRCLE / 2 }]}
        >
          <Image source={ExpressTabBarImages.cart()} style={styles.cartPicture} />
          {FeatureFlags.enableExpressCartItemCountIcon() && (
            <View style={styles.count}>
              <Badge focused={false} />
            </View>
          )}
        </Touchable>
      )}
    </View>
  );
}

const ICON = 28;
const SIDE = 32;
const CIRCLE = 70;
/** How far the cart button rises above the bar. */
const RISE = 30;
const ROUND = 20;

const styles = StyleSheet.create({
  // The page extends to the end of the bar's round corners, so that nothing is hidden below the bar.
  place: { marginTop: -RISE - ROUND, paddingTop: RISE, pointerEvents: 'box-none' },
  bar: {
    flexDirection: 'row',
    paddingTop: 10,
    paddingBottom: 3,
    paddingHorizontal: SIDE,
    borderTopLeftRadius: ROUND,
    borderTopRightRadius: ROUND,
    backgroundColor: palette.card,
    boxShadow: `0 -2px 8px ${blackAlpha(0.1)}`,
  },
  tab: { flex: 1, alignItems: 'center', gap: 6 },
  label: { ...textStyles.badge, ...font('Roboto-Bold') },
  cart: { position: 'absolute', top: 0, borderRadius: CIRCLE / 2, boxShadow: `0 2px 8px ${blackAlpha(0.15)}` },
  cartPicture: { width: CIRCLE, height: CIRCLE },
  count: { position: 'absolute', top: 2, right: 6 },
});
