import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { LoadingView } from '@/components/loading/LoadingView';
import { OverlayHost } from '@/components/popup/Overlays';
import '@/components/popup/registry';
import '@/components/toast/showToast';
import { WaitingRoom } from '@/components/waiting-room/WaitingRoom';
import { store } from '@/store';
import { RootContainer } from './RootContainer';

export const Root = () => (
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

const styles = StyleSheet.create({ fill: { flex: 1 } });
