import cart from './cart.svg';
import category_0 from './category_0.svg';
import category_1 from './category_1.svg';
import home_0 from './home_0.svg';
import home_1 from './home_1.svg';
import orders_0 from './orders_0.svg';
import orders_1 from './orders_1.svg';

/** Icons of the express shop's tabs. The cart's icon doesn't change when focused. */
export const ExpressTabBarImages = {
  home: (focused: boolean) => (focused ? home_1 : home_0),
  category: (focused: boolean) => (focused ? category_1 : category_0),
  orderHistory: (focused: boolean) => (focused ? orders_1 : orders_0),
  cart: () => cart,
};
