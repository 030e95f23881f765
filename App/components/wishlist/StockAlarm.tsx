import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { currentRoute } from '@/navigation/NavigationService';
import type { Product } from '@/services/product/records';
import { getProductLabel } from '@/utils/product/names';
import { TestIds, testID } from '@/utils/testIds';
import { hasStockAlert, reportNotifyMe, type TapOrigin, toggleStockAlert } from './notifyMe';

interface Props {
  itemCode: string;
  data: Product;
  /** Where the links in its toasts lead. */
  comeFrom?: string;
  toastBottom?: boolean;
  isComeFromPdp?: boolean;
  /** The product is in the list "You may also like". */
  comeFromYmal?: boolean;
  isHomepagePLP?: boolean;
  style?: StyleProp<ViewStyle>;
}

function loginPage({ isComeFromPdp, comeFromYmal }: Props) {
  if (currentRoute()?.name === 'Explore') return 'homePageNotifyMe';
  if (isComeFromPdp) return 'pdpPromotionGoodsCard';
  return comeFromYmal ? 'ymalNotifyMe' : 'notifyMe';
}

/** Replaces the stepper of a sold-out product. The member is notified when the product is back in stock. */
export default function StockAlarm(props: Props) {
  const { itemCode, data, comeFrom, toastBottom, isComeFromPdp, isHomepagePLP, style } = props;
  const isAwaited = useSelector(hasStockAlert(itemCode));
  const toggle = useSingleFlight(async () => {
    const tapOrigin: TapOrigin = {
      label: isHomepagePLP ? 'homepage' : 'plp',
      screen: isComeFromPdp ? 'PDP' : 'PLP',
      position: toastBottom ? Toast.positions.BOTTOM : undefined,
      linkKey: comeFrom,
    };
    reportNotifyMe(data, tapOrigin);
    await toggleStockAlert(data, itemCode, tapOrigin, loginPage(props));
  });
  return (
    <Touchable
      {...testID(TestIds.btnWishlistStockAlarm)}
      accessibilityLabel={`${I18n.t('goodsDetail.notifyMe')}, ${getProductLabel(data)}`}
      aria-pressed={isAwaited}
      visibleSize={30}
      onPress={() => void toggle()}
      style={style}
    >
      <Image source={isAwaited ? Images.notifyMeFill : Images.notifyMe} style={styles.bell} />
    </Touchable>
  );
}

const styles = StyleSheet.create({ bell: { width: 30, height: 30 } });
