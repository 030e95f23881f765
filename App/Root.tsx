import { useEffect } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { onShakeDetected } from '@/analytics/telemetry/onShakeDetected';
import { LoadingView } from '@/components/loading/LoadingView';
import { OverlayHost } from '@/components/popup/Overlays';
import '@/components/popups';
import '@/components/toast/showToast';
import { WaitingRoom } from '@/components/waiting-room/WaitingRoom';
import { GestureRoot } from '@/platform/gestures';
import { onShake } from '@/platform/shake';
import { useUpdates } from '@/platform/updates/useUpdates';
import { store } from '@/store';
import { RootContainer } from './RootContainer';

export function App() {
  const prepareRestart = useUpdates();
  useEffect(() => onShake(onShakeDetected), []);
  if (prepareRestart) return <View style={styles.fill} />;
  return (
    <GestureRoot style={styles.fill}>
      <Provider store={store}>
        <SafeAreaProvider>
          <OverlayHost>
            {/* For the blue header of the tabs. Screens above them set their own status bar style. */}
            <StatusBar barStyle="light-content" />
            <RootContainer />
            <LoadingView />
            <WaitingRoom />
          </OverlayHost>
        </SafeAreaProvider>
      </Provider>
    </GestureRoot>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
