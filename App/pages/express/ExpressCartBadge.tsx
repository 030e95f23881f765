import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Badge } from '@/components/cart/Badge';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { I18n } from '@/i18n';
import { ExpressTabBarImages } from '@/images/express/tab-bar';
import { NavigationService } from '@/navigation/NavigationService';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';

/** Opens the express cart from pages without a tab bar. */
export const ExpressCartBadge = () => (
  <Touchable
    {...testID(TestIds.deliveryAddressExpressButtonPLPToExpressCart)}
    {...accessibleSettings(I18n.t('expressTabMyCart'))}
    onPress={() => NavigationService.navigate('ExpressCart')}
    style={[styles.button, { bottom: useSafeAreaInsets().bottom + 8 }]}
  >
    <Image source={ExpressTabBarImages.cart()} style={styles.picture} />
    <View style={styles.count}>
      <Badge focused={false} />
    </View>
  </Touchable>
);

const styles = StyleSheet.create({
  button: { position: 'absolute', right: 22 },
  picture: { width: 65, height: 65 },
  count: { position: 'absolute', top: 2, right: 6 },
});
