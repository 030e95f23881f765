import { ActivityIndicator } from 'react-native';
import { lazyComponent } from '@/components/kit/lazyComponent';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { palette } from '@/components/theme';

/** Loads the map on first use, because its coastline data is large. */
export const LazyMap = lazyComponent(() => import('./map/StoresOnMap'), {
  name: 'store map',
  Waiting: () => <ActivityIndicator color={palette.brand} style={{ flex: 1 }} />,
  Failed: ({ retry }) => <NetErrorButton onPress={retry} />,
});
