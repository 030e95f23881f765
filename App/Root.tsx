import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { reportFailedCalls } from '@/analytics/telemetry/reportFailedCalls';
import { LoadingView } from '@/components/loading/LoadingView';
import { OverlayHost } from '@/components/popup/Overlays';
import '@/components/popup/registry';
import '@/components/toast/showToast';
import { WaitingRoom } from '@/components/waiting-room/WaitingRoom';
import { onShake } from '@/platform/shake';
import { useUpdates } from '@/platform/updates/useUpdates';
import { store } from '@/store';
import { RootContainer } from './RootContainer';

export function Root() {
  const isRestarting = useUpdates();
  useEffect(() => onShake(reportFailedCalls), []);
  if (isRestarting) return <View style={styles.fill} />;
  return (
    <GestureHandlerRootView style={styles.fill}>
      <Provider store={store}>
        <SafeAreaProvider>
          <OverlayHost>
            <RootContainer />
            <LoadingView />
            <WaitingRoom />
          </OverlayHost>
        </SafeAreaProvider>
      </Provider>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
