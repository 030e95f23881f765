import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { Image } from 'expo-image';
import type { ComponentType } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { tabs } from '@/components/shell/tabs';
import { Colors, font } from '@/components/theme';
import { I18n } from '@/i18n';
import type { TabName } from './params';
import { screen } from './screen';

const Tab = createBottomTabNavigator();
const NeutralPage = screen(() => import('@/pages/neutral/NeutralPage'));

const pages: Record<TabName, ComponentType> = {
  Explore: screen(() => import('@/pages/home/HomeScreen')),
  Category: NeutralPage,
  MyList: NeutralPage,
  Cart: NeutralPage,
  Account: NeutralPage,
};

const BAR_HEIGHT = 58;

export function Tabs() {
  const { bottom } = useSafeAreaInsets();
  return (
    <Tab.Navigator
      screenOptions={{
        headerShown: false,
        tabBarStyle: { height: BAR_HEIGHT + bottom },
        tabBarActiveTintColor: Colors.ceruleanBlue,
        tabBarInactiveTintColor: Colors.brownishGrey,
        tabBarLabelStyle: { ...font('Roboto-Medium'), fontSize: 11, lineHeight: 16 },
        tabBarLabelPosition: 'below-icon',
      }}
    >
      {(Object.keys(tabs) as TabName[]).map((name) => (
        <Tab.Screen
          key={name}
          name={name}
          component={pages[name]}
          options={{
            title: I18n.t(tabs[name].label),
            tabBarIcon: ({ color, size }) => (
              <Image source={tabs[name].icon} tintColor={color} style={{ width: size, height: size }} />
            ),
          }}
        />
      ))}
    </Tab.Navigator>
  );
}
