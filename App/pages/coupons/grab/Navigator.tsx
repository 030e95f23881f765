/*
 * Runs a small native stack inside a sheet. `NavigationIndependentTree` separates it from the
 * container around it, so its route names and `goBack` concern only these screens. Code outside
 * moves between them through `ref`, and the first screen listed is the one shown at the start.
 */
import { NavigationContainer, NavigationIndependentTree, type NavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { Ref } from 'react';
import { useSelector } from 'react-redux';
import { CouponDetailSheet } from '@/components/coupons/CouponDetailSheet';
import { palette } from '@/components/theme';
import type { RootState } from '@/store/reducers';
import { CategorySheet } from './CategorySheet';
import { GrabCouponMainBottomSheet } from './GrabCouponMainBottomSheet';
import { HowToUseSheet } from './HowToUseSheet';

// A type, because navigators don't accept an interface.
export type SheetParams = {
  GrabCouponMainBottomSheet: undefined;
  /**
   * Has no parameters: the type to list comes from `headerTitle` in the store, which therefore has
   * to be set before navigating here.
   */
  CatergorySheet: undefined;
  /**
   * Without an ID, the detail sheet uses the coupon chosen in the store.
   */
  CouponDetailSheet: { item?: { couponID?: string } } | undefined;
  HowToUse: undefined;
};

/**
 * Created once for the module. Within the component, each render would create new navigator
 * components and remount all screens.
 */
const Stack = createNativeStackNavigator<SheetParams>();

/** The coupon sheets as a stack within one sheet, independent of the app's own navigation. */
export function Navigator({ ref }: { ref?: Ref<NavigationContainerRef<SheetParams>> }) {
  const headerTitle = useSelector(({ grabCoupon }: RootState) => grabCoupon.headerTitle);
  // The details get `goBack` only if a screen lies below them, so that they offer no way back that
  // leads nowhere. The document title is turned off because this inner container would otherwise
  // replace the page's title on the web.
  return (
    <NavigationIndependentTree>
      <NavigationContainer ref={ref} documentTitle={{ enabled: false }}>
        <Stack.Navigator
          screenOptions={{
            headerShown: false,
            animation: 'slide_from_right',
            contentStyle: { overflow: 'visible', backgroundColor: palette.card },
          }}
        >
          <Stack.Screen name="GrabCouponMainBottomSheet" component={GrabCouponMainBottomSheet} />
          <Stack.Screen name="CatergorySheet">
            {() => <CategorySheet title={headerTitle} comeFrom="grabCouponMain" />}
          </Stack.Screen>
          <Stack.Screen name="CouponDetailSheet">
            {({ navigation, route }) => (
              <CouponDetailSheet
                comeFrom="grabCouponMain"
                couponID={route.params?.item?.couponID}
                goBack={navigation.canGoBack() ? navigation.goBack : undefined}
              />
            )}
          </Stack.Screen>
          <Stack.Screen name="HowToUse">
            {({ navigation }) => <HowToUseSheet goBack={navigation.goBack} />}
          </Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </NavigationIndependentTree>
  );
}
