import { useNavigationState, type ParamListBase, type RouteProp } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { CoverableLayer } from '@/components/popup/Overlays';
import { HorizontalSafeAreaLayout } from '@/components/sheet/safeArea';

interface Props {
  children: ReactElement;
  route: RouteProp<ParamListBase>;
}

const useIsSelected = ({ key }: Props['route']) =>
  useNavigationState(({ routes, index }) => routes[index]?.key === key);

/** Mounts a tab only while it is selected. A screen that opens above the tabs does not unmount it. */
const WhileSelected = ({ children, route }: Props) => (useIsSelected(route) ? children : null);

/** For tabs that are remounted whenever they are selected. */
export const unmountOnBlurLayout = ({ children, route }: Props) => (
  <WhileSelected route={route}>{children}</WhileSelected>
);

const CoveredOnBlur = ({ children, route }: Props) => (
  <CoverableLayer isCovered={!useIsSelected(route)} style={styles.fill}>
    {children}
  </CoverableLayer>
);

/** For tabs that stay mounted. In browsers, they lie below the selected one, where the Tab key would still reach them. */
export const coveredOnBlurLayout = ({ children, route }: Props) => (
  <CoveredOnBlur route={route}>{children}</CoveredOnBlur>
);

/** The native tab bar uses the whole window, even beside a camera, but its screens don't. */
export const safeAreaScreenLayout = ({ children }: Pick<Props, 'children'>) => (
  <HorizontalSafeAreaLayout>{children}</HorizontalSafeAreaLayout>
);
export const safeAreaUnmountOnBlurLayout = (props: Props) =>
  safeAreaScreenLayout({ children: unmountOnBlurLayout(props) });

const styles = StyleSheet.create({ fill: { flex: 1 } });
