import { useRoute } from '@react-navigation/native';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { ExpressModeHeader } from '@/components/header/ExpressModeHeader';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { USE_NATIVE_TABS, useTabBarMode } from '@/components/sheet/tabBarMode';
import { palette } from '@/components/theme';
import type { ExpressTabsProps } from './expressTabScreens';
import { LegacyExpressTabs } from './LegacyExpressTabs';
import { NativeExpressTabs } from './NativeExpressTabs';
import { useExpressEntry } from './useExpressEntry';
import { useStayInExpress } from './useStayInExpress';

const AdaptiveExpressTabs = (props: ExpressTabsProps) =>
  useTabBarMode().nativeTabs ? <NativeExpressTabs {...props} /> : <LegacyExpressTabs {...props} />;

const Tabs = USE_NATIVE_TABS ? AdaptiveExpressTabs : LegacyExpressTabs;

/** The express shop: home, categories, orders and cart. */
export default function ExpressTabs() {
  const route = useRoute<ExpressTabsProps['route']>();
  const { isOpen, hasFailed, retry } = useExpressEntry(route);
  // Without the express cart there is nothing to leave it with.
  useStayInExpress(!hasFailed);
  if (isOpen) return <Tabs route={route} />;
  return (
    <View style={styles.page}>
      <ExpressModeHeader backBtn={hasFailed} />
      {hasFailed ? (
        <NetErrorButton onPress={retry} />
      ) : (
        <ActivityIndicator color={palette.brand} style={styles.waiting} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  waiting: { flex: 1 },
});
