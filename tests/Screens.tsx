import { NavigationContainer } from '@react-navigation/native';
import type { ComponentType } from 'react';
import { NavigationService } from '@/navigation/NavigationService';
import { BareStack } from './BareStack';

const Nothing = () => null;

interface Props {
  /** What each screen shows. The first one is open; `null` is only a place to go. */
  of: Readonly<Record<string, ComponentType | ((props: never) => unknown) | null>>;
  /** What the first one was opened with. */
  params?: object;
}

/** The screens that a test moves between, as the app does, and nothing around them. */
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
