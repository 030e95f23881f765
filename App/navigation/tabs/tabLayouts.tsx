import { useNavigationState, type ParamListBase, type RouteProp } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { HorizontalSafeAreaLayout } from '@/components/sheet/safeArea';

interface Props {
  children: ReactElement;
  route: RouteProp<ParamListBase>;
}

/** A screen above the tabs does not count as leaving the tab. */
function WhileSelected({ children, route }: Props) {
  return useNavigationState(({ routes, index }) => routes[index]?.key === route.key) ? children : null;
}

/** For tabs that start again whenever they are chosen. */
export const unmountOnBlurLayout = ({ children, route }: Props) => (
  <WhileSelected route={route}>{children}</WhileSelected>
);

/** The platform's bar is in the whole window, beside a camera too; its screens do not. */
export const safeAreaScreenLayout = ({ children }: Pick<Props, 'children'>) => (
  <HorizontalSafeAreaLayout>{children}</HorizontalSafeAreaLayout>
);
export const safeAreaUnmountOnBlurLayout = (props: Props) =>
  safeAreaScreenLayout({ children: unmountOnBlurLayout(props) });
