import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Image } from '@/components/kit/image/Image';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';
import type { HidePopup } from '../Popup';

export interface CartMenuOptions {
  /** Whether the menu is shown, or only the layer that catches the next tap. */
  visible?: boolean;
  /** Called when the menu closes, so that the caller can update its own state. */
  showMore?: () => void;
  navigation?: { navigate(name: string): void };
  onOk: (hidden: HidePopup) => void;
  /** Position of the menu. */
  style?: StyleProp<ViewStyle>;
}
type Props = CartMenuOptions & { hidden: HidePopup };

/** The cart's menu with other ways to fill it, over a layer that closes it on any tap. */
export function CartButton(props: Props) {
  const { showMore, onOk, hidden } = props;
  const close = () => {
    showMore?.();
    onOk(hidden);
  };
  return (
    <View style={StyleSheet.absoluteFill}>
      <Pressable role="button" accessibilityLabel={I18n.t('close')} onPress={close} style={StyleSheet.absoluteFill} />
      <MoreOption {...props} />
    </View>
  );
}

export function MoreOption({
  visible,
  showMore,
  navigation,
  onOk,
  style,
  disabled,
  hidden,
}: Props & { disabled?: boolean }) {
  if (!visible) return null;
  const openPage = (route: string) => {
    navigation?.navigate(route);
    showMore?.();
    onOk(hidden);
  };
  const buyAgain = () => {
    FAEventLogger.sendClickBuyitAgainEventLog();
    openPage('BuyItAgain');
  };
  return (
    <ShadowCard
      elevation={1.5}
      cornerRadius={10}
      backgroundColor={featureColors.cart.menu}
      style={[styles.menu, style]}
    >
      <Touchable
        {...testID(TestIds.btnCartheaderMoreoptionTouchableOpacity1)}
        disabled={disabled}
        visibleSize={40}
        onPress={buyAgain}
        style={styles.entry}
      >
        <Image source={Images.timeLeft} style={styles.icon} />
        <Text style={styles.label}>{I18n.t('cart$.buyItAgainBtn')}</Text>
      </Touchable>
      <View style={styles.line} />
      <Touchable
        {...testID(TestIds.btnCartheaderMoreoptionTouchableOpacity2)}
        visibleSize={40}
        onPress={() => openPage('WishList')}
        style={styles.entry}
      >
        <Image source={Images.myListTabIcon} style={styles.icon} />
        <Text style={styles.label}>{I18n.t('cart$.wishlistBtn')}</Text>
      </Touchable>
    </ShadowCard>
  );
}

const styles = StyleSheet.create({
  menu: { position: 'absolute', width: 120, height: 80 },
  entry: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6, paddingLeft: 10 },
  icon: { width: 22, height: 22 },
  label: textStyles.tab,
  line: { width: 100, height: 1, alignSelf: 'center', backgroundColor: palette.faded },
});
