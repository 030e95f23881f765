import delivering from './delivering.svg';
import preparing from './preparing.svg';
import ready_for_ship from './ready_for_ship.svg';
import step_title_left from './step_title_left.svg';
import step_title_right from './step_title_right.svg';
import track_all from './track_all.svg';

export const expressImages = {
  delivering,
  preparing,
  ready_for_ship,
  step_title_left,
  step_title_right,
  track_all,
};
