import { NavigationContainer } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider, useSelector } from 'react-redux';
import { LoadingView } from '@/components/loading/LoadingView';
import { OverlayHost } from '@/components/popup/Overlays';
import '@/components/popup/registry';
import '@/components/toast/showToast';
import { linking } from '@/navigation/linking';
import { MainStack } from '@/navigation/MainStack';
import { NavigationService } from '@/navigation/NavigationService';
import { hideSplash } from '@/platform/splash';
import { store } from '@/store';
import type { RootState } from '@/store/reducers';

export const Root = () => (
  <GestureHandlerRootView style={styles.fill}>
    <Provider store={store}>
      <SafeAreaProvider>
        <OverlayHost>
          <RootContainer />
          <LoadingView />
        </OverlayHost>
      </SafeAreaProvider>
    </Provider>
  </GestureHandlerRootView>
);

function RootContainer() {
  const storeActive = useSelector((state: RootState) => state.startUp.storeActive);
  useEffect(() => {
    if (storeActive) hideSplash();
  }, [storeActive]);
  if (!storeActive) return null;
  return (
    <NavigationContainer ref={NavigationService.navigationRef} linking={linking}>
      <MainStack />
    </NavigationContainer>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
