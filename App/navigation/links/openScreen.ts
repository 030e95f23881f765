import AppStore from '@/store/AppStore';
import { cartPage } from '@/store/cart/selectors';
import { NavigationService } from '../NavigationService';
import type { RouteName, RouteParams } from '../params';

/** Many screens read their params only once, so another product or store opens above the current one. */
export const openScreen = <Name extends RouteName>(...[name, params]: [name: Name, params?: RouteParams[Name]]) =>
  params === undefined ? NavigationService.navigate(name) : NavigationService.push(name, params);

/** Opens the page of the current cart. */
export const openCart = () => openScreen(cartPage(AppStore.getState()));
