/*
 * Supplies the checkout's pictures to `Images`, from delivery and bank offers to promotions and
 * the app rating. All files come from this folder, and nearly all keys are file names. Being
 * spread after the account and cart folders, a key here would replace an equal one of theirs
 * without an error.
 */
import addressBookGray from './addressBookGray.svg';
import appRatingColour1 from './appRatingColour1.svg';
import appRatingColour2 from './appRatingColour2.svg';
import appRatingColour3 from './appRatingColour3.svg';
import appRatingColour4 from './appRatingColour4.svg';
import appRatingColour5 from './appRatingColour5.svg';
import bankOfferIcon from './bankOfferIcon.svg';
import bankPromotionCheck from './bankPromotionCheck.svg';
import bankPromotionCross from './bankPromotionCross.svg';
import ccsRecycle from './ccsRecycle.svg';
import chat from './chat.svg';
import clickAndCollect from './clickAndCollect.svg';
import deliveryCar from './deliveryCar.svg';
import deliveryCarBlue from './deliveryCarBlue.svg';
import deliveryCarGrey from './deliveryCarGrey.svg';
import deliveryCC from './deliveryCC.svg';
import deliveryDirect from './deliveryDirect.svg';
import deliveryRemark from './deliveryRemark.svg';
import eCouponEmpty from './eCouponEmpty.svg';
import eVoucherEmpty from './eVoucherEmpty.svg';
import eVoucherIcon from './eVoucherIcon.svg';
import expressDeliveryIcon from './expressDeliveryIcon.svg';
import newChat from './newChat.svg';
import orderHomeDelivery from './orderHomeDelivery.svg';
import pointsIcon from './pointsIcon.svg';
import promotion_autoApplied from './promotion_autoApplied.svg';
import promotion_remove from './promotion_remove.svg';
import promotion_tick from './promotion_tick.svg';
import promotionCodeIcon from './promotionCodeIcon.svg';
import radio_button_off from './radio_button_off.svg';
import radio_button_on from './radio_button_on.svg';
import staffDiscountIcon from './staffDiscountIcon.svg';

/**
 * Two files have a second key: eCouponEmpty.svg is also `eCoupon_empty`, and promotion_remove.svg
 * is also `cancelIconLight`. Renaming or replacing such a file affects both keys. `chat` is this
 * folder's own chat.svg; the account folder has another file of that name, which is why its key
 * there is `omniChat` and the two do not collide in `Images`.
 */
export const checkoutImages = {
  addressBookGray,
  appRatingColour1,
  appRatingColour2,
  appRatingColour3,
  appRatingColour4,
  appRatingColour5,
  ccsRecycle,
  chat,
  clickAndCollect,
  deliveryCC,
  deliveryCar,
  deliveryCarBlue,
  deliveryCarGrey,
  deliveryDirect,
  deliveryRemark,
  expressDeliveryIcon,
  newChat,
  orderHomeDelivery,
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
