/*
 * Supplies pictures that are not tied to one feature, such as buttons, check boxes, stars,
 * rankings and page backgrounds, to `Images`. Other folders may import its SVG files directly: the
 * cart does so with emptyList.svg and sync.svg, so moving those breaks its imports. In `Images`
 * this object is spread after the home folder and before the listing folder. An equal key here
 * would therefore replace one from home, and one from listing would replace it.
 */
import cartTutorial from './cartTutorial.svg';
import cashleafNotLoginIcon from './cashleafNotLoginIcon.svg';
import cfIconLottieView from './cfIconLottieView.svg';
import checkBoxOff from './checkBoxOff.svg';
import checkBoxOn from './checkBoxOn.svg';
import closeIcon from './closeIcon.svg';
import CNCselected from './CNCselected.svg';
import CNCunselected from './CNCunselected.svg';
import codePushIcon from './codePushIcon.svg';
import reviewTicked from './delivery_review_click.svg';
import reviewUnticked from './delivery_review_unClick.svg';
import diamondBg from './diamondBg.svg';
import diamondIconLottieView from './diamondIconLottieView.svg';
import emptyList from './emptyList.svg';
import expressDeliveryHeader from './expressDeliveryHeader.svg';
import generalGold from './generalGold.svg';
import greyClose from './greyClose.svg';
import HDselected from './HDselected.svg';
import HDunselected from './HDunselected.svg';
import lmtBlue from './lmtBlue.svg';
import lmtLightBlue from './lmtLightBlue.svg';
import memberIcon from './memberIcon.svg';
import memberPriceIcon from './memberPriceIcon.svg';
import myCartTutorial from './myCartTutorial.svg';
import newHeaderStep1 from './newHeaderStep1.svg';
import newHeaderStep2 from './newHeaderStep2.svg';
import numberMinus from './numberMinus.svg';
import numberMinusDonate from './numberMinusDonate.svg';
import numberMinusExpress from './numberMinusExpress.svg';
import numberPlus from './numberPlus.svg';
import numberPlusDonate from './numberPlusDonate.svg';
import numberPlusExpress from './numberPlusExpress.svg';
import promoStep3 from './promoStep3.svg';
import promoStep4 from './promoStep4.svg';
import rightIcon from './rightIcon.svg';
import searchWithNoBg from './searchWithNoBg.svg';
import shareBlack from './shareBlack.svg';
import shortshipWarning from './shortshipWarning.svg';
import star from './star.svg';
import starGray from './starGray.svg';
import starHalf from './starHalf.svg';
import swipeTutorial from './swipeTutorial.svg';
import sync from './sync.svg';
import tickButton from './tickButton.svg';
import tickCornerSmall from './tickCornerSmall.svg';
import tickIcon from './tickIcon.svg';
import timeLeft from './timeLeft.svg';
import top5to10Icon from './top5to10Icon.svg';
import topNextIcon from './topNextIcon.svg';
import topOneIcon from './topOneIcon.svg';
import topThreeIcon from './topThreeIcon.svg';
import topTwoIcon from './topTwoIcon.svg';
import unavailableProduct from './unavailableProduct.svg';
import vipIconLottieView from './vipIconLottieView.svg';
import wineWarning from './wineWarning.svg';
import wineWarningGrey from './wineWarningGrey.svg';

/**
 * Several keys can lead to one file, so a new drawing changes them all, while a page of its own
 * needs another import. `starV3` is `star`, `starGrayV3` is `starGray`, and `diamondVirtualCardBg`
 * is `diamondBg`, but the half star has only the key `starHalfV3`. The language endings vary: the
 * tutorial uses `_ch` and `_en`, the steps `ZH` and `EN`, and the unavailable product `ZT` and
 * `EN`. Code that composes a key must use the right one. The plus and minus buttons exist in three
 * styles, which are six separate files.
 */
export const kitImages = {
  CNCselected,
  CNCunselected,
  HDselected,
  HDunselected,
  cartTutorial,
  codePushIcon,
  delivery_review_click: reviewTicked,
  delivery_review_unClick: reviewUnticked,
  swipeTutorial,
  tickButton,
  tickIcon,
  timeLeft,
  cashleafNotLoginIcon,
  cfIconLottieView,
  diamondIconLottieView,
  emptyList,
  greyClose,
  memberIcon,
  memberPriceIcon,
  rightIcon,
  tickCornerSmall,
  top5to10Icon,
  topNextIcon,
  topOneIcon,
  topThreeIcon,
  topTwoIcon,
  vipIconLottieView,
  wineWarning,
  wineWarningGrey,
  checkBoxOff,
  checkBoxOn,
  closeIcon,
  expressDeliveryHeader,
  generalGold,
  lmtLightBlue,
  // All blue pages have the same awning at the top.
  lmtBlue,
  generalBlue: lmtBlue,
  productListBg: lmtBlue,
  additionalHeaderImage: lmtBlue,
  diamondBg,
  diamondVirtualCardBg: diamondBg,
  numberMinus,
  numberMinusDonate,
  numberMinusExpress,
  numberPlus,
  numberPlusDonate,
  numberPlusExpress,
  searchWithNoBg,
  shareBlack,
  shortshipWarning,
  star,
  starV3: star,
  starGray,
  starGrayV3: starGray,
  starHalfV3: starHalf,
  sync,
  // Both languages use the same images, which contain no text.
  my_cart_tutorial_ch: myCartTutorial,
  my_cart_tutorial_en: myCartTutorial,
  newHeaderStep1EN: newHeaderStep1,
  newHeaderStep1ZH: newHeaderStep1,
  newHeaderStep2EN: newHeaderStep2,
  newHeaderStep2ZH: newHeaderStep2,
  promoStep3EN: promoStep3,
  promoStep3ZH: promoStep3,
  promoStep4EN: promoStep4,
  promoStep4ZH: promoStep4,
  unavailableProductImageEN: unavailableProduct,
  unavailableProductImageZT: unavailableProduct,
};
