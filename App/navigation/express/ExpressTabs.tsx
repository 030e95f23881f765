import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useRoute, type RouteProp } from '@react-navigation/native';
import { I18n } from '@/i18n';
import type { ExpressTabParams, RouteParams } from '../params';
import { expressTabScreens } from './expressTabScreens';

const Tab = createBottomTabNavigator<ExpressTabParams>();

/** The express shop: home, categories, orders and cart. */
export default function ExpressTabs() {
  const { params } = useRoute<RouteProp<RouteParams, 'ExpressTabs'>>();
  return (
    <Tab.Navigator initialRouteName="ExpressHomeScreen" screenOptions={{ headerShown: false }}>
      <Tab.Screen
        name="ExpressHomeScreen"
        component={expressTabScreens.ExpressHomeScreen}
        initialParams={{ mode: 'express', expressDefaultAddress: params?.expressDefaultAddress }}
        options={{ title: I18n.t('expressTabHome') }}
      />
      <Tab.Screen
        name="Category"
        component={expressTabScreens.Category}
        initialParams={{ mode: 'express' }}
        options={{ title: I18n.t('expressTabCategory') }}
      />
      <Tab.Screen
        name="OrderHistoryIndex"
        component={expressTabScreens.OrderHistoryIndex}
        options={{ title: I18n.t('expressTabOrders') }}
      />
      <Tab.Screen name="Cart" component={expressTabScreens.Cart} options={{ title: I18n.t('expressTabMyCart') }} />
    </Tab.Navigator>
  );
}
