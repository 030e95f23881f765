import CNCselectedNoResult from './CNCselectedNoResult.svg';
import locateMe from './locateMe.svg';
import mapLocator from './mapLocator.svg';
import mapPin from './mapPin.svg';
import mapPinChosen from './mapPinChosen.svg';
import PDPCheckStore from './PDPCheckStore.svg';
import redirect from './redirect.svg';
import storeList from './storeList.svg';

export const storesImages = {
  CNCselectedNoResult,
  locateMe,
  mapLocator,
  mapPin,
  mapPinChosen,
  PDPCheckStore,
  redirect,
  storeList,
};
