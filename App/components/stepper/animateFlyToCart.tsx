import { Dimensions, type HostInstance } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette, featureColors } from '@/components/theme';
import AppStore from '@/store/AppStore';
import { areStandardTabsFocused } from '@/store/cart/loading/lastShop';
import AddingAnimateView from './AddingAnimateView';
import type { Direction, QuantityProps, Touch } from './createStepper';
import { cartTabPosition, type Target } from './flightPath';

export interface FlightProps extends Pick<Target, 'isExpress'>, Pick<QuantityProps, 'garbage' | 'needConfirm'> {
  /** The product's image, to animate instead of the quantity. */
  imgSource?: Parameters<typeof Image>[0]['source'] | string;
  usage?: string;
  comeFrom?: string;
  /** Called with the animation's duration (ms), so that the cart can react when the token arrives. */
  onChangeAnimTime?: (time: number) => void;
}

const PICTURE_SIZE = { width: 100, height: 100 };

function flightTime(x: number, y: number, isMainScreen?: boolean) {
  const debounceTime = AppStore.getState().base.buConfig?.PLP?.ADD_TO_CART_DEBOUNCE_TIME;
  const cart = isMainScreen ? cartTabPosition(Dimensions.get('window')) : { x: 350, y: 50 };
  return Number(debounceTime || 3000) / 5 + Math.hypot(cart.x - x, cart.y - y) - 0.5;
}

/** Animates a token to the cart from where the shopper tapped, or else from the stepper's row. */
export function animateFlyToCart(
  row: HostInstance | null,
  { nativeEvent: { pageX, pageY } = {} }: Touch,
  direction: Direction,
  quantity: number,
  { isExpress, imgSource, usage, comeFrom, garbage, needConfirm, onChangeAnimTime }: FlightProps,
) {
  if (!row || garbage || comeFrom === 'goodsDetail') return;
  const isMainScreen = areStandardTabsFocused();
  const flyFrom = (x: number, y: number) => {
    const start = { x: pageX || x + 14, y: pageY || y + 18 };
    const time = flightTime(start.x, start.y, isMainScreen);
    onChangeAnimTime?.(time);
    const common = {
      isMainScreen,
      isExpress,
      time,
      fgColor: usage === 'donation' ? featureColors.donation : palette.brand,
    };
    if (!imgSource)
      return AddingAnimateView.show({
        ...common,
        screenX: start.x + (direction === 'left' ? -30 : 30),
        screenY: start.y - 15,
        value: quantity,
      });
    const source = typeof imgSource === 'string' ? { uri: imgSource } : imgSource;
    return AddingAnimateView.show({
      ...common,
      screenX: 127.5,
      screenY: y,
      value: <Image source={source} resizeMode="contain" style={PICTURE_SIZE} />,
      isImage: true,
    });
  };
  // Pages that ask for confirmation have their stepper at the bottom, so the token starts higher up, where it is
  // visible.
  if (needConfirm === true) flyFrom(325, 250);
  else row.measureInWindow(flyFrom);
}
