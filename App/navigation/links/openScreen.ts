import AppStore from '@/store/AppStore';
import { cartPage } from '@/store/cart/selectors';
import { NavigationService } from '../NavigationService';
import type { RouteName, RouteParams } from '../params';

/** Many screens read their parameters only once, so another product or store opens over the one that shows. */
export const openScreen = <Name extends RouteName>(...[name, params]: [name: Name, params?: RouteParams[Name]]) =>
  params === undefined ? NavigationService.navigate(name) : NavigationService.push(name, params);

/** The cart that the shopper shops for. */
export const openCart = () => openScreen(cartPage(AppStore.getState()));
