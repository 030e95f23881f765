import expressList from '@/images/kit/express-list-loading.webp';
import home from '@/images/kit/home-loading.webp';
import list from '@/images/kit/list-loading.webp';

/** Loading animations; "hde" is express delivery. */
export const AnimatedImages = { home_loading: home, list_loading: list, hde_list_loading: expressList };
