/*
 * Takes the address, title and map flag from the route's parameters and fills the space below a
 * light header with that web page.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { StatusBar, StyleSheet, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { palette } from '@/components/theme';
import { CustomWebView } from '@/components/web-view/CustomWebView';
import type { RouteParams } from '@/navigation/params';

/** A web page below a plain header. */
export default function Webview() {
  // The route must carry parameters, since destructuring undefined throws. `isMapView` changes
  // only colours: dark status bar content and a header in the page's colour.
  const { source, title = '', isMapView = false } = useRoute<RouteProp<RouteParams, 'Webview'>>().params;
  return (
    <View style={styles.page}>
      {isMapView && <StatusBar barStyle="dark-content" />}
      <PrimaryHeader title={title} theme="light" style={isMapView && styles.header} />
      <CustomWebView source={{ uri: source }} accessibilityLabel={title} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  header: { backgroundColor: palette.card },
});
