import achievedIconWhite from './achievedIconWhite.svg';
import additionalOrderPromotion from './additionalOrderPromotion.svg';
import additionalSnackBar from './additionalSnackBar.svg';
import arrowCollapse from './arrowCollapse.svg';
import arrowExpand from './arrowExpand.svg';
import cancelIconV2 from './cancelIconV2.svg';
import orderStepCollected from './orderStepCollected.svg';
import orderStepDelivering from './orderStepDelivering.svg';
import orderStepDone from './orderStepDone.svg';
import orderStepReady from './orderStepReady.svg';
import orderUnderWay from './orderUnderWay.svg';

export const ordersImages = {
  achievedIconWhite,
  additionalOrderPromotion,
  additionalSnackBar,
  arrowCollapse,
  arrowExpand,
  cancelIconV2,
  orderStepCollected,
  orderStepDelivering,
  orderStepDone,
  orderStepReady,
  orderUnderWay,
};
