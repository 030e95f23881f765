import memberPriceIcon from '../kit/memberPriceIcon.svg';
import rightIcon from '../kit/rightIcon.svg';
import star from '../kit/star.svg';
import starGray from '../kit/starGray.svg';
import AdditionalBlackLeftArrow from './AdditionalBlackLeftArrow.svg';
import AdditionalPromotionInfo from './AdditionalPromotionInfo.svg';
import bestIcon from './bestIcon.svg';
import brand from './brand.svg';
import daziZiror from './daziZiror.svg';
import daziZirorIcon from './daziZirorIcon.svg';
import defaultProductImage from './defaultProductImage.svg';
import emptyRatingList from './emptyRatingList.svg';
import exclusiveIcon from './exclusiveIcon.svg';
import expressBlack from './expressBlack.svg';
import greyplus from './greyplus.svg';
import gultenFeeIcon from './gultenFeeIcon.svg';
import halvardIcon from './halvardIcon.svg';
import hormoneFreeIcon from './hormoneFreeIcon.svg';
import ic_video from './ic_video.svg';
import newIcon from './newIcon.svg';
import notifyMeOff from './notifyMeOff.svg';
import notifyMeOn from './notifyMeOn.svg';
import onlineExclusiveIcon from './onlineExclusiveIcon.svg';
import organicIcon from './organicIcon.svg';
import otherOffers from './otherOffers.svg';
import plusIcon from './plusIcon.svg';
import priceDown from './priceDown.svg';
import rozoravoIcon from './rozoravoIcon.svg';
import soldOutCart from './soldOutCart.svg';
import supplierDeliveryIcon from './supplierDeliveryIcon.svg';
import sustainableIcon from './sustainableIcon.svg';
import tooltipsOrange from './tooltipsOrange.svg';
import zuduByeByeMicrobeadsIcon from './zuduByeByeMicrobeadsIcon.svg';
import zuduChilledIcon from './zuduChilledIcon.svg';
import zuduFrozenIcon from './zuduFrozenIcon.svg';
import zuduHalal from './zuduHalal.svg';
import zuduIsRozoravoWineIcon from './zuduIsRozoravoWineIcon.svg';
import zuduReadyMealsIcon from './zuduReadyMealsIcon.svg';

export const productImages = {
  daziZiror,
  notifyMeOff,
  notifyMeOn,
  soldOutCart,
  orangeStar: star,
  recommendGrayStar: starGray,
  starV2: star,
  starGrayV2: starGray,
  cashleafPriceIcon: memberPriceIcon,
  AdditionalBlackLeftArrow,
  AdditionalPromotionInfo,
  arrowRight: rightIcon,
  emptyBrandPlaceholder: brand,
  emptyRatingList,
  expressBlack,
  greyplus,
  otherOffers,
  orangeRightArrow: rightIcon,
  priceDown,
  tooltipsOrange,
  sddDeliveryMethod: supplierDeliveryIcon,
  brand,
  defaultProductImage,
  ic_video,
  plusIcon,
  // Icons of the product marks, by their number in `GoodsMarkNumbers`.
  1: bestIcon,
  2: newIcon,
  3: organicIcon,
  4: gultenFeeIcon,
  6: hormoneFreeIcon,
  11: onlineExclusiveIcon,
  20: daziZirorIcon,
  21: rozoravoIcon,
  22: halvardIcon,
  23: exclusiveIcon,
  24: supplierDeliveryIcon,
  25: sustainableIcon,
  26: zuduIsRozoravoWineIcon,
  27: zuduHalal,
  28: zuduChilledIcon,
  29: zuduFrozenIcon,
  30: zuduReadyMealsIcon,
  31: zuduByeByeMicrobeadsIcon,
};
