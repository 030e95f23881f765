// The browser loads this as one file. Imported piece by piece, what the pieces share would be loaded at every start.
export { IndexSwiper } from './IndexSwiper';
export { Tutorial } from './Tutorial';
