import type { CartWsDTO } from '@/services/cart/records';

/** Lists prefix the codes of base products with "BP_", which carts, requests and events do not use. */
export const stripBpPrefix = (code = '') => code.replace('BP_', '');

/** The user's part of the commerce platform's URLs. */
export const getUserId = (isLogin?: boolean) => (isLogin ? 'current' : 'anonymous');

/** The cart's part of these URLs: guests' carts are only identified by GUID. */
export const getCartId = (cart: CartWsDTO | undefined, userId: string) =>
  userId === 'anonymous' ? cart?.guid : cart?.code;
