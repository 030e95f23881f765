import addressBookIcon from './addressBookIcon.svg';
import addressDazAzu from './addressDazAzu.svg';
import addressDelete from './addressDelete.svg';
import blueLocation from './blueLocation.svg';
import clickAndCollectPickupStore2 from './clickAndCollectPickupStore2.svg';
import expressDeliveryNoAddressIcon from './expressDeliveryNoAddressIcon.svg';
import icon_checkout_home_delivery from './icon_checkout_home_delivery.svg';
import icon_cnc_store from './icon_cnc_store.svg';
import icon_default_square from './icon_default_square.svg';
import icon_home_delivery from './icon_home_delivery.svg';
import icon_sf_delivery from './icon_sf_delivery.svg';
import plusIcon from './plusIcon.svg';
import storeLarchmart from './storeLarchmart.svg';
import storeLarchmartDaily from './storeLarchmartDaily.svg';
import storeLarchmartFresh from './storeLarchmartFresh.svg';
import storeParking from './storeParking.svg';
import storePickUp from './storePickUp.svg';
import tickSelected from './tickSelected.svg';
import tickUnselected from './tickUnselected.svg';

export const deliveryImages = {
  addressBookIcon,
  addressDazAzu,
  addressDelete,
  blueLocation,
  clickAndCollectPickupStore2,
  expressDeliveryNoAddressIcon,
  icon_checkout_home_delivery,
  icon_cnc_store,
  icon_default_square,
  icon_home_delivery,
  icon_sf_delivery,
  plusIcon,
  storeLarchmart,
  storeLarchmartDaily,
  storeLarchmartFresh,
  storeParking,
  storePickUp,
  tickSelected,
  tickUnselected,
};
