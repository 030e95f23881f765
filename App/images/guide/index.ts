/*
 * Supplies the guide's pictures to `Images`. The account folder also uses startUpBg.svg, behind
 * its login and thank-you keys, so changes show there too.
 */
import deliveryHome from './deliveryHome.svg';
import deliveryPickup from './deliveryPickup.svg';
import groceries from './groceries.svg';
import location from './location.svg';
import notification from './notification.svg';
import startUpBg from './startUpBg.svg';
import welcome from './welcome.svg';

export const guideImages = {
  startUpBg,
  guideWelcome: welcome,
  guideDelivery: groceries,
  guideDeliveryHome: deliveryHome,
  guideDeliveryPickup: deliveryPickup,
  guideLocation: location,
  guideNotification: notification,
};
