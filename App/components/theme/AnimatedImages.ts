import button from '@/images/kit/button-loading.webp';
import expressList from '@/images/kit/express-list-loading.webp';
import home from '@/images/kit/home-loading.webp';
import list from '@/images/kit/list-loading.webp';

/**
 * Loading animations; "hde" is express delivery. `button_loading` and `hde_list_loading` have the text colours of the
 * checkout buttons, because `list_loading` is hardly visible on them.
 */
export const AnimatedImages = {
  home_loading: home,
  list_loading: list,
  button_loading: button,
  hde_list_loading: expressList,
};
