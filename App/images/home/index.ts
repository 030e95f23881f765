/*
 * Supplies the home page's pictures to `Images`, with each key equal to its file's name.
 */
import all_quick_link from './all_quick_link.svg';
import bestGuy from './bestGuy.svg';
import emptyBannerPlaceholder from './emptyBannerPlaceholder.svg';
import emptyBrandPlaceholder from './emptyBrandPlaceholder.svg';
import icon_mute from './icon_mute.svg';
import icon_unmute from './icon_unmute.svg';
import promotionDayCfIcon from './promotionDayCfIcon.svg';
import promotionDayDiamondIcon from './promotionDayDiamondIcon.svg';
import promotionDayHsbcIcon from './promotionDayHsbcIcon.svg';
import promotionDayVipIcon from './promotionDayVipIcon.svg';
import rightRoundIcon from './rightRoundIcon.svg';
import tab_bar_left from './tab_bar_left.svg';
import tab_bar_right from './tab_bar_right.svg';
import tab_bar_with_img_left from './tab_bar_with_img_left.svg';
import tab_bar_with_img_right from './tab_bar_with_img_right.svg';

/**
 * The left and right ends of the tab bar are separate files, and there is a second pair for a bar
 * with an image, so a change of shape concerns four files. They are unrelated to the icons in
 * `ExpressTabBarImages`.
 */
export const homeImages = {
  all_quick_link,
  bestGuy,
  emptyBannerPlaceholder,
  emptyBrandPlaceholder,
  icon_mute,
  icon_unmute,
  promotionDayCfIcon,
  promotionDayDiamondIcon,
  promotionDayHsbcIcon,
  promotionDayVipIcon,
  rightRoundIcon,
  tab_bar_left,
  tab_bar_right,
  tab_bar_with_img_left,
  tab_bar_with_img_right,
};
