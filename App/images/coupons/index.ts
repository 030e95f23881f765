/*
 * Supplies the coupon pictures to `Images`, with each key equal to its file's name.
 */
import grabCoupon_brand from './grabCoupon_brand.svg';
import grabCoupon_cart from './grabCoupon_cart.svg';
import grabCoupon_delivery_car from './grabCoupon_delivery_car.svg';
import grabCoupon_info from './grabCoupon_info.svg';
import grabCoupon_module_icon from './grabCoupon_module_icon.svg';
import grabCoupon_order_discount from './grabCoupon_order_discount.svg';
import grabCoupon_subtract from './grabCoupon_subtract.svg';
import howToUse from './howToUse.svg';
import larchmartChineseLogo from './larchmartChineseLogo.svg';
import larchmartIcon from './larchmartIcon.svg';
import larchmartLogo from './larchmartLogo.svg';
import larchmartStrokeLogo from './larchmartStrokeLogo.svg';
import qrCode_refreshBtn from './qrCode_refreshBtn.svg';

/**
 * Keys of all folders end up in one object, so the `grabCoupon_` prefix keeps general words such
 * as `cart` and `info` apart from other keys. The cart folder has one more logo,
 * `larchmartDarkLogo`.
 */
export const couponsImages = {
  grabCoupon_brand,
  grabCoupon_cart,
  grabCoupon_delivery_car,
  grabCoupon_info,
  grabCoupon_module_icon,
  grabCoupon_order_discount,
  grabCoupon_subtract,
  howToUse,
  larchmartChineseLogo,
  larchmartIcon,
  larchmartLogo,
  larchmartStrokeLogo,
  qrCode_refreshBtn,
};
