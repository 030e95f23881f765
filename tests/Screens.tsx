import { NavigationContainer } from '@react-navigation/native';
import type { ComponentType } from 'react';
import { NavigationService } from '@/navigation/NavigationService';
import { BareStack } from './BareStack';

const Nothing = () => null;

interface Props {
  /** Components by route name. The first screen is open; `null` is only a navigation target. */
  of: Readonly<Record<string, ComponentType | ((props: never) => unknown) | null>>;
  /** Parameters of the first screen. */
  params?: object;
}

/** The app's navigation with only the screens that a test needs. */
export const Screens = ({ of: screens, params }: Props) => (
  <NavigationContainer ref={NavigationService.navigationRef}>
    <BareStack.Navigator>
      {Object.entries(screens).map(([name, screen], place) => (
        <BareStack.Screen
          key={name}
          name={name}
          component={(screen ?? Nothing) as ComponentType}
          initialParams={place === 0 ? params : undefined}
        />
      ))}
    </BareStack.Navigator>
  </NavigationContainer>
);
