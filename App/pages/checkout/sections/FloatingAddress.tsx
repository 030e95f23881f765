import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { useColumnMargin } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { UXCam } from '@/platform/sdk/uxcam';
import { getCurrentCart } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import { getSingleLineAddressDisplay, normalizeSingleLineAddress } from '@/utils/cart/addresses';
import { isCC } from '@/utils/cart/modes';
import { SectionIcon } from './SectionIcon';

/** The order's destination, shown while the address section is scrolled out of view. */
export function FloatingAddress() {
  const isExpress = useIsExpress();
  const cart = useSelector((state: RootState) => getCurrentCart(state));
  const isCollected = isCC(cart);
  const columnMargin = useColumnMargin();
  const address = getSingleLineAddressDisplay(isCollected ? cart.pickupStore?.address : cart.deliveryAddress);
  if (!address) return null;
  const defaultTitle = isCollected ? 'goodsDetail.pickupLabel' : 'goodsDetail.deliveryLabel';
  return (
    <View
      ref={(view) => UXCam.occludeSensitiveView(view)}
      style={[styles.bar, { paddingHorizontal: 16 + columnMargin }]}
    >
      <SectionIcon name={isExpress ? 'expressDeliveryIcon' : isCollected ? 'clickAndCollect' : 'deliveryCarBlue'} />
      <Text style={styles.label}>{I18n.t(isExpress ? 'goodsDetail.expressDeliveryLabel' : defaultTitle)}</Text>
      <Text numberOfLines={1} style={styles.text}>
        {normalizeSingleLineAddress(address)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    right: 0,
    left: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 40,
    backgroundColor: palette.card,
    boxShadow: `0 2px 8px ${blackAlpha(0.12)}`,
  },
  label: { ...textStyles.tag, color: palette.brand },
  text: { ...textStyles.caption, flex: 1 },
});
