import promotionDayCfIcon from './promotionDayCfIcon.svg';
import promotionDayDiamondIcon from './promotionDayDiamondIcon.svg';
import promotionDayHsbcIcon from './promotionDayHsbcIcon.svg';
import promotionDayVipIcon from './promotionDayVipIcon.svg';
import tab_bar_left from './tab_bar_left.svg';
import tab_bar_right from './tab_bar_right.svg';
import tab_bar_with_img_left from './tab_bar_with_img_left.svg';
import tab_bar_with_img_right from './tab_bar_with_img_right.svg';

export const homeImages = {
  promotionDayCfIcon,
  promotionDayDiamondIcon,
  promotionDayHsbcIcon,
  promotionDayVipIcon,
  tab_bar_left,
  tab_bar_right,
  tab_bar_with_img_left,
  tab_bar_with_img_right,
};
