// Keeps the guide in one chunk. If its parts were imported separately, the code that they share would load at every
// start.
export { IndexSwiper } from './IndexSwiper';
export { Tutorial } from './Tutorial';
