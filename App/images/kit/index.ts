import cartTutorial from './cartTutorial.svg';
import CNCselected from './CNCselected.svg';
import CNCunselected from './CNCunselected.svg';
import codePushIcon from './codePushIcon.svg';
import reviewTicked from './delivery_review_click.svg';
import reviewUnticked from './delivery_review_unClick.svg';
import HDselected from './HDselected.svg';
import HDunselected from './HDunselected.svg';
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
import searchWithNoBg from './searchWithNoBg.svg';
import shareBlack from './shareBlack.svg';
import shortshipWarning from './shortshipWarning.svg';
import swipeTutorial from './swipeTutorial.svg';
import sync from './sync.svg';
import tickButton from './tickButton.svg';
import tickIcon from './tickIcon.svg';
import timeLeft from './timeLeft.svg';
import unavailableProduct from './unavailableProduct.svg';

export const kitImages = {
  CNCselected,
  CNCunselected,
  HDselected,
  HDunselected,
  cartTutorial,
  codePushIcon,
  delivery_review_click: reviewTicked,
  delivery_review_unClick: reviewUnticked,
  myCartTutorial,
  newHeaderStep1,
  newHeaderStep2,
  promoStep3,
  swipeTutorial,
  tickButton,
  tickIcon,
  timeLeft,
  numberMinus,
  numberMinusDonate,
  numberMinusExpress,
  numberPlus,
  numberPlusDonate,
  numberPlusExpress,
  searchWithNoBg,
  shareBlack,
  shortshipWarning,
  sync,
  // One a language; the picture needs no words.
  unavailableProductImageEN: unavailableProduct,
  unavailableProductImageZT: unavailableProduct,
};
