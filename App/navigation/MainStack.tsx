import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { PropsWithChildren } from 'react';
import { ExpressPage } from '@/components/express/useIsExpress';
import { ProductPage, type EmbeddedPdpProps } from '@/components/split/ProductPage';
import type { RouteName, RouteParams } from './params';
import { Place } from './Place';
import { ProductDetail, screens } from './screens';
import { StackNavigator } from './StackNavigator';

type Route = { name: string; params?: object };
const Stack = createNativeStackNavigator<RouteParams>();

/** What its caller says of a page holds for all that is drawn there. */
function isExpressPage({ name, params }: Route) {
  const { express } = screens[name as RouteName];
  if (express === 'always') return true;
  if (params && 'isExpressDelivery' in params && typeof params.isExpressDelivery === 'boolean')
    return params.isExpressDelivery;
  return express === 'byMode' ? undefined : false;
}
const place = ({ route, children }: PropsWithChildren<{ route: Route }>) => (
  <ExpressPage value={isExpressPage(route)}>
    <Place>{children}</Place>
  </ExpressPage>
);
const productPage = (props: EmbeddedPdpProps) => <ProductDetail {...props} />;

export const MainStack = () => (
  <ProductPage value={productPage}>
    <StackNavigator headerMode="none" screenLayout={place}>
      {(Object.keys(screens) as RouteName[]).map((name) => (
        <Stack.Screen
          key={name}
          name={name}
          component={screens[name].component}
          options={screens[name].options}
          getId={screens[name].getId}
        />
      ))}
    </StackNavigator>
  </ProductPage>
);
