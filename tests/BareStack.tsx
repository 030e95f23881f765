import { createNavigatorFactory, useNavigationBuilder } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { MyStackRouter } from '@/navigation/AppRouterIntercepts';

function Screens({ children }: { children: ReactNode }) {
  const { state, descriptors, NavigationContent } = useNavigationBuilder(MyStackRouter, { children });
  return <NavigationContent>{state.routes.map(({ key }) => descriptors[key]?.render())}</NavigationContent>;
}

/** A stack of screens that adds nothing of its own to what they draw. */
export const BareStack = createNavigatorFactory(Screens)();
