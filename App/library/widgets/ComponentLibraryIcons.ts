/*
 * Maps icon names to image sources, some from the app's shared images and the others from SVG
 * files next to this code. The entries are functions, so a source is looked up when a caller asks
 * for it, not when the module loads.
 */
import { Images } from '@/images';
import calendar from './icons/calendar.svg';
import empty from './icons/empty.svg';
import error from './icons/error.svg';
import radioOff from './icons/radioOff.svg';
import radioOn from './icons/radioOn.svg';
import topBar from './icons/topBar.svg';
import videoRed from './icons/videoRed.svg';
import videoWhite from './icons/videoWhite.svg';
import wineCart from './icons/wineCart.svg';

export const ComponentLibraryIcons = {
  icon_arrow_down: () => Images.arrowExpand,
  icon_calendar: () => calendar,
  icon_close: () => Images.greyClose,
  icon_close_white: () => Images.closeIcon,
  // The same image as `icon_close_white`; the name alone does not give a larger picture.
  icon_close_white_4x: () => Images.closeIcon,
  icon_gift: () => Images.cartFreeGiftHeaderIcon,
  icon_info: () => Images.information,
  icon_error: () => error,
  icon_video_red: () => videoRed,
  icon_video_white: () => videoWhite,
  icon_wine_cart: () => wineCart,
  /** For unknown names. */
  icon_empty: () => empty,
  icon_clear: () => Images.cancelIcon,
  icon_info_white: () => Images.info,
  radio_on: () => radioOn,
  radio_off: () => radioOff,
  modal_top_bar: () => topBar,
};
