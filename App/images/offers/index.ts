import bankOfferIcon from './bankOfferIcon.svg';
import bankPromotionCheck from './bankPromotionCheck.svg';
import bankPromotionCross from './bankPromotionCross.svg';
import eCouponEmpty from './eCouponEmpty.svg';
import eVoucherEmpty from './eVoucherEmpty.svg';
import eVoucherIcon from './eVoucherIcon.svg';
import pointsIcon from './pointsIcon.svg';
import promotionCodeIcon from './promotionCodeIcon.svg';
import promotion_autoApplied from './promotion_autoApplied.svg';
import promotion_remove from './promotion_remove.svg';
import promotion_tick from './promotion_tick.svg';
import radio_button_off from './radio_button_off.svg';
import radio_button_on from './radio_button_on.svg';
import staffDiscountIcon from './staffDiscountIcon.svg';

export const offersImages = {
  eCoupon_empty: eCouponEmpty,
  bankOfferIcon,
  bankPromotionCheck,
  bankPromotionCross,
  cancelIconLight: promotion_remove,
  eCouponEmpty,
  eVoucherEmpty,
  eVoucherIcon,
  pointsIcon,
  promotionCodeIcon,
  promotion_autoApplied,
  promotion_remove,
  promotion_tick,
  radio_button_off,
  radio_button_on,
  staffDiscountIcon,
};
