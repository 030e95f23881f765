/*
 * Registers the app's screens in one native stack and wraps each in the context it needs. Names,
 * components, options and IDs come from the screens table, so a screen is added there and not
 * here. The ProductPage provider around the stack hands down the embedded product page.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { PropsWithChildren } from 'react';
import { ProductPage, type EmbeddedPdpProps } from '@/components/split/ProductPage';
import { ExpressPageContext } from '@/components/theme/useIsExpress';
import { switchToStandardCart } from '@/store/express/backToStandardMode';
import { isExpressPage } from './isExpressPage';
import type { RouteName, RouteParams } from './params';
import { ScreenContainer } from './ScreenContainer';
import { EmbeddedProduct, screens } from './screens';
import { StackNavigator } from './StackNavigator';

const Stack = createNativeStackNavigator<RouteParams>();

/**
 * Whether a page is an express page is worked out from its route, so screens of both kinds can be
 * on the stack together, each with its own value.
 */
const withPageContext = ({ route, children }: PropsWithChildren<{ route: Parameters<typeof isExpressPage>[0] }>) => (
  <ExpressPageContext value={isExpressPage(route)}>
    <ScreenContainer>{children}</ScreenContainer>
  </ExpressPageContext>
);
/** Products added on these tabs go into the usual cart, however the shopper got there. */
const tabListeners = { focus: switchToStandardCart };
/**
 * Defined outside the component, so the value keeps its identity when MainStack renders again.
 */
const productPage = (props: EmbeddedPdpProps) => <EmbeddedProduct {...props} />;

export const MainStack = () => (
  <ProductPage value={productPage}>
    <StackNavigator headerMode="none" screenLayout={withPageContext}>
      {(Object.keys(screens) as RouteName[]).map((name) => (
        <Stack.Screen
          key={name}
          name={name}
          component={screens[name].component}
          options={screens[name].options}
          getId={screens[name].getId}
          listeners={name === 'Tab' ? tabListeners : undefined}
        />
      ))}
    </StackNavigator>
  </ProductPage>
);
