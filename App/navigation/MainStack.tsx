import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { ProductPage, type EmbeddedPdpProps } from '@/components/listing/split/ProductPage';
import type { RouteName, RouteParams } from './params';
import { screen } from './screen';
import { Tabs } from './Tabs';

const Stack = createNativeStackNavigator<RouteParams>();

const NeutralPage = screen(() => import('@/pages/neutral/NeutralPage'));
const ProductDetail = screen<EmbeddedPdpProps>(() => import('@/pages/product/ProductDetail'));

/** The route table: every screen but the tabs comes in through `screen(() => import(...))`. */
const routes: Record<RouteName, ComponentType> = {
  Tab: Tabs,
  Login: NeutralPage,
  Cart: NeutralPage,
  ExpressCart: NeutralPage,
  Search: NeutralPage,
  Delivery: NeutralPage,
  ProductDetail,
  GoodsDetailSwiperLarge: NeutralPage,
  ProductReview: NeutralPage,
  ProductAddReview: NeutralPage,
  AvailableStore: NeutralPage,
  PromotionBrand: NeutralPage,
  ExpressPromotionBrand: NeutralPage,
  ProductListing: screen(() => import('@/pages/listing/ProductListing')),
  MaintainPage: NeutralPage,
  NewsIndex: screen(() => import('@/pages/news/NewsIndex')),
  NetError: NeutralPage,
  ThankYou: NeutralPage,
  UpgradeSuccess: NeutralPage,
};

const productPage = (props: EmbeddedPdpProps) => <ProductDetail {...props} />;

export const MainStack = () => (
  <ProductPage value={productPage}>
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      {(Object.keys(routes) as RouteName[]).map((name) => (
        <Stack.Screen key={name} name={name} component={routes[name]} />
      ))}
    </Stack.Navigator>
  </ProductPage>
);
