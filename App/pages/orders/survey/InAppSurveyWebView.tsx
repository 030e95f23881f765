/*
 * Shows the web page whose address comes in the route parameters, under a header with a close
 * button. That button runs the optional onClose callback from the route and then goes back;
 * useLongSurvey passes a callback that shows the thanks.
 */
import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { ShopHeader } from '@/components/header/ShopHeader';
import { palette } from '@/components/theme';
import { ExpressPageContext } from '@/components/theme/useIsExpress';
import { CustomWebView } from '@/components/web-view/CustomWebView';
import type { RouteParams } from '@/navigation/params';
import { TestIds, testID } from '@/utils/testIds';

/** The long survey, which is a web page. */
export default function InAppSurveyWebView() {
  const { params } = useRoute<RouteProp<RouteParams, 'InAppSurveyWebView'>>();
  const { url, isExpressDelivery = false, displayStandardModeUI = false, onClose } = params;
  const { goBack } = useNavigation();
  const close = () => {
    onClose?.();
    goBack();
  };
  // The context is true only for an express delivery without the standard look: with both flags
  // true it is false, as on the delivery review page.
  return (
    <ExpressPageContext value={isExpressDelivery && !displayStandardModeUI}>
      <View {...testID(TestIds.viewOrderDeliverySurveyView)} style={styles.page}>
        <ShopHeader backIconType="close" clickGoBack={close} />
        <CustomWebView source={{ uri: url }} javaScriptEnabled domStorageEnabled allowsFullscreenVideo />
      </View>
    </ExpressPageContext>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: palette.card } });
