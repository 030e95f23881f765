import arrow_enroll_button from './arrow_enroll_button.svg';
import cardBands from './cardBands.svg';
import cardCircles from './cardCircles.svg';
import clearSavedCardIcon from './clearSavedCardIcon.svg';
import lightgreyClose from './lightgreyClose.svg';
import orderOnItsWay from './orderOnItsWay.svg';
import tickGreen from './tickGreen.svg';
import visaMasterCard from './visaMasterCard.svg';

export const paymentImages = {
  arrow_enroll_button,
  cardBands,
  cardCircles,
  clearSavedCardIcon,
  lightgreyClose,
  orderOnItsWay,
  tickGreen,
  visaMasterCard,
};
