/*
 * Supplies the pictures for addresses, stores, maps and delivery methods to `Images`. Each key is
 * the name of its file, including capitals as in `PDPCheckStore`, so renaming a file means
 * changing the import, the key and the places that use it.
 */
import addressBookIcon from './addressBookIcon.svg';
import addressDazAzu from './addressDazAzu.svg';
import addressDelete from './addressDelete.svg';
import blueLocation from './blueLocation.svg';
import clickAndCollectPickupStore2 from './clickAndCollectPickupStore2.svg';
import CNCselectedNoResult from './CNCselectedNoResult.svg';
import expressDeliveryNoAddressIcon from './expressDeliveryNoAddressIcon.svg';
import icon_checkout_home_delivery from './icon_checkout_home_delivery.svg';
import icon_cnc_store from './icon_cnc_store.svg';
import icon_default_square from './icon_default_square.svg';
import icon_home_delivery from './icon_home_delivery.svg';
import icon_sf_delivery from './icon_sf_delivery.svg';
import locateMe from './locateMe.svg';
import mapLocator from './mapLocator.svg';
import mapPin from './mapPin.svg';
import mapPinChosen from './mapPinChosen.svg';
import PDPCheckStore from './PDPCheckStore.svg';
import plusIcon from './plusIcon.svg';
import redirect from './redirect.svg';
import storeLarchmart from './storeLarchmart.svg';
import storeLarchmartDaily from './storeLarchmartDaily.svg';
import storeLarchmartFresh from './storeLarchmartFresh.svg';
import storeList from './storeList.svg';
import storeParking from './storeParking.svg';
import storePickUp from './storePickUp.svg';
import tickSelected from './tickSelected.svg';
import tickUnselected from './tickUnselected.svg';

/**
 * States are separate files, so both of a pair need the same change: `mapPin` and `mapPinChosen`,
 * `tickSelected` and `tickUnselected`. `CNCselectedNoResult` belongs here, while `CNCselected` and
 * `CNCunselected` are in the kit. `icon_home_delivery` and `icon_checkout_home_delivery` are two
 * files as well, not two keys for one.
 */
export const deliveryImages = {
  addressBookIcon,
  addressDazAzu,
  addressDelete,
  blueLocation,
  clickAndCollectPickupStore2,
  CNCselectedNoResult,
  expressDeliveryNoAddressIcon,
  icon_checkout_home_delivery,
  icon_cnc_store,
  icon_default_square,
  icon_home_delivery,
  icon_sf_delivery,
  locateMe,
  mapLocator,
  mapPin,
  mapPinChosen,
  PDPCheckStore,
  plusIcon,
  redirect,
  storeLarchmart,
  storeLarchmartDaily,
  storeLarchmartFresh,
  storeList,
  storeParking,
  storePickUp,
  tickSelected,
  tickUnselected,
};
