import delivering from './delivering.svg';
import preparing from './preparing.svg';
import ready_for_ship from './ready_for_ship.svg';
import scooter from './scooter.svg';
import track_all from './track_all.svg';

export const expressImages = { delivering, preparing, ready_for_ship, scooter, track_all };
