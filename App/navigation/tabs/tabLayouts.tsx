import { useNavigationState, type ParamListBase, type RouteProp } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { HorizontalSafeAreaLayout } from '@/components/sheet/safeArea';

interface Props {
  children: ReactElement;
  route: RouteProp<ParamListBase>;
}

/** Mounts a tab only while it is selected. A screen that opens above the tabs does not unmount it. */
function WhileSelected({ children, route }: Props) {
  return useNavigationState(({ routes, index }) => routes[index]?.key === route.key) ? children : null;
}

/** For tabs that are remounted whenever they are selected. */
export const unmountOnBlurLayout = ({ children, route }: Props) => (
  <WhileSelected route={route}>{children}</WhileSelected>
);

/** The native tab bar uses the whole window, even beside a camera, but its screens don't. */
export const safeAreaScreenLayout = ({ children }: Pick<Props, 'children'>) => (
  <HorizontalSafeAreaLayout>{children}</HorizontalSafeAreaLayout>
);
export const safeAreaUnmountOnBlurLayout = (props: Props) =>
  safeAreaScreenLayout({ children: unmountOnBlurLayout(props) });
