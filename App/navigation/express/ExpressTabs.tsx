import { useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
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

/**
 * The express shop: home, categories, orders and cart. Its pages are rendered while the cart is still loading, and wait
 * for it.
 */
export default function ExpressTabs() {
  const route = useRoute<ExpressTabsProps['route']>();
  const { hasFailed, retry } = useExpressEntry();
  // Without the express cart, nothing needs to be restored when leaving.
  useStayInExpress(!hasFailed);
  if (!hasFailed) return <Tabs route={route} />;
  return (
    <View style={styles.page}>
      <ExpressModeHeader backBtn />
      <NetErrorButton isPage onPress={retry} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.page } });
