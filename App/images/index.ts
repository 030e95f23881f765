import { shellImages } from './shell';

/** Every picture that the app brings along, by its key; one folder a feature. */
export const Images = { ...shellImages };
