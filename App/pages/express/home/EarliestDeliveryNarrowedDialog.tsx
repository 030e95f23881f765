/*
 * Draws a strip with the address and one remark about delivery that fades in over the top of the
 * page. It stays mounted all the time and keeps its own visibility, which the parent switches
 * through the ref handle. While hidden it is transparent, takes no touches, is hidden from screen
 * readers and leaves out its address button. The remark depends on the quota first, then on the
 * hours, and last on the delivery time.
 */
import { useImperativeHandle, useState, type ReactNode, type Ref } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { Image } from '@/components/kit/image';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import { UXCam } from '@/platform/sdk/uxcam';
import type { CartWsDTO } from '@/services/cart/records';
import { getSingleLineAddressDisplay } from '@/utils/cart/addresses';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import { insertIntoText } from './EarliestDeliveryExpandedDialog';

export interface NarrowedDialogHandle {
  /**
   * Sets the state directly; repeating the current value changes nothing, so the caller need not
   * track what it sent last.
   */
  showDialog: (visible: boolean) => void;
}

interface Props {
  /**
   * Matters only while the quota is not full.
   */
  isOpening: boolean;
  isQuotaFull: boolean;
  currentCart: CartWsDTO;
  /** Minutes from an order to its delivery. */
  buConfigDeliveryTime?: ReactNode;
  /**
   * Without a ref the strip can't be shown, because no prop controls its visibility.
   */
  ref?: Ref<NarrowedDialogHandle>;
}

/**
 * The first case that applies wins: a store that is both full and closed shows only the quota
 * text.
 */
function Remark({ isOpening, isQuotaFull, buConfigDeliveryTime }: Omit<Props, 'currentCart'>) {
  if (isQuotaFull)
    return (
      <Text {...testID(TestIds.deliveryExpressModeTextExceedsDeliveryQuota)} style={styles.hindrance}>
        {I18n.t('express.homeExceedsDeliveryQuota')}
      </Text>
    );
  if (!isOpening)
    return (
      <Text {...testID(TestIds.deliveryExpressModeTextClosedUntil)} style={styles.hindrance}>
        {I18n.t('express.home.narrowed.dialog.closeedUntil')}
      </Text>
    );
  // With 45 minutes and a text like "{R1}-min delivery" this shows "45-min delivery". If the time
  // is missing, the element stays but is empty, so the card keeps its layout without promising
  // anything.
  return (
    <Text {...testID(TestIds.deliveryExpressModeTextBUConfigDeliveryTime)} numberOfLines={1} style={styles.time}>
      {!!buConfigDeliveryTime && insertIntoText(I18n.t('express.home.fastest.time.delivery'), buConfigDeliveryTime)}
    </Text>
  );
}

/** A short version of the expanded dialog, shown above the page while that one is out of view. */
export function EarliestDeliveryNarrowedDialog({ currentCart, ref, ...service }: Props) {
  // Held here rather than in the page, so that scrolling past the expanded dialog renders this
  // strip again but not the whole list.
  const [isShown, showDialog] = useState(false);
  // The empty dependency list is sound because React keeps a state setter the same for the life of
  // the component.
  useImperativeHandle(ref, () => ({ showDialog }), []);
  return (
    <Animated.View
      aria-hidden={!isShown}
      // In the style of an animated view, browsers ignore "box-none", so the strip would keep "none" when it is shown.
      pointerEvents={isShown ? 'box-none' : 'none'}
      style={[fading.dialog, isShown ? fading.shown : fading.hidden]}
    >
      <ShadowCard elevation={6} opacity={0.12} style={styles.card}>
        <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.place}>
          <Image source={Images.blueLocation} color={palette.quietText} style={styles.icon} />
          <Text
            {...testID(TestIds.deliveryExpressModeTextFormattedAddress)}
            numberOfLines={1}
            style={[textStyles.body, styles.address]}
          >
            {getSingleLineAddressDisplay(currentCart.deliveryAddress) || ' '}
          </Text>
          {isShown && (
            <Touchable
              {...testID(TestIds.deliveryExpressModeButtonHomeSelectAddress)}
              {...accessibleSettings(I18n.t('express.addresssNotAvailablePopupActionText'))}
              visibleSize={16}
              onPress={() =>
                NavigationService.push('SelectAddress', { comeFrom: 'ExpressHomeScreen', canGoBack: true })
              }
            >
              <Image source={Images.rightIcon} color={palette.text} style={styles.icon} />
            </Touchable>
          )}
        </View>
        <Remark {...service} />
      </ShadowCard>
    </Animated.View>
  );
}

/**
 * The 20 taken off the column width match the 10 of padding that the surrounding strip has on
 * either side.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: COLUMN_WIDTH - 20,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
    paddingVertical: 14,
  },
  place: { flexDirection: 'row', alignItems: 'center', gap: 2, width: '55%' },
  icon: { width: 16, height: 16 },
  address: { flexShrink: 1 },
  time: { ...textStyles.label, color: featureColors.express.time },
  hindrance: { ...textStyles.label, color: palette.alert },
});
/**
 * The absolute position keeps the strip from pushing the list down when it appears, and zIndex
 * lifts it above the list, which is rendered after it. The duration belongs to the state being
 * entered: 150 ms to appear, 130 ms to vanish.
 */
const fading = css.create({
  dialog: {
    position: 'absolute',
    top: 0,
    zIndex: 1,
    width: '100%',
    paddingHorizontal: 10,
    transitionProperty: 'opacity',
    transitionTimingFunction: 'linear',
  },
  shown: { opacity: 1, transitionDuration: 150 },
  hidden: { opacity: 0, transitionDuration: 130 },
});
