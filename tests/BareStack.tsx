import { createNavigatorFactory, useNavigationBuilder } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { MyStackRouter } from '@/navigation/AppRouterIntercepts';

function Screens({ children }: { children: ReactNode }) {
  const { state, descriptors, NavigationContent } = useNavigationBuilder(MyStackRouter, { children });
  return <NavigationContent>{state.routes.map(({ key }) => descriptors[key]?.render())}</NavigationContent>;
}

/** A stack navigator that renders its screens and nothing else. */
export const BareStack = createNavigatorFactory(Screens)();
