/*
 * Supplies the express shop's pictures to `Images`. Its tab icons are apart, in
 * `ExpressTabBarImages`, because they depend on the focus.
 */
import arrow_left from './arrow_left.svg';
import close from './close.svg';
import delivering from './delivering.svg';
import logo_express_en from './logo_express_en.svg';
import logo_express_zh from './logo_express_zh.svg';
import navigation_module_view_all from './navigation_module_view_all.svg';
import preparing from './preparing.svg';
import ready_for_ship from './ready_for_ship.svg';
import scooter from './scooter.svg';
import search from './search.svg';
import step_title_left from './step_title_left.svg';
import step_title_right from './step_title_right.svg';
import track_all from './track_all.svg';

/**
 * General keys such as `close` and `search` are shared with the whole app once spread, so another
 * folder must not reuse them.
 */
export const expressImages = {
  arrow_left,
  close,
  delivering,
  logo_express_en,
  logo_express_zh,
  navigation_module_view_all,
  preparing,
  ready_for_ship,
  scooter,
  search,
  step_title_left,
  step_title_right,
  track_all,
};
