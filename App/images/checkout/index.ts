import addressBookGray from './addressBookGray.svg';
import appRatingColour1 from './appRatingColour1.svg';
import appRatingColour2 from './appRatingColour2.svg';
import appRatingColour3 from './appRatingColour3.svg';
import appRatingColour4 from './appRatingColour4.svg';
import appRatingColour5 from './appRatingColour5.svg';
import ccsRecycle from './ccsRecycle.svg';
import chat from './chat.svg';
import clickAndCollect from './clickAndCollect.svg';
import deliveryCC from './deliveryCC.svg';
import deliveryCar from './deliveryCar.svg';
import deliveryCarBlue from './deliveryCarBlue.svg';
import deliveryCarGrey from './deliveryCarGrey.svg';
import deliveryDirect from './deliveryDirect.svg';
import deliveryRemark from './deliveryRemark.svg';
import expressDeliveryIcon from './expressDeliveryIcon.svg';
import newChat from './newChat.svg';
import orderHomeDelivery from './orderHomeDelivery.svg';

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
};
