import type { CartWsDTO } from '@/services/cart/records';

/** Lists name a base product with "BP_" in front, which carts, requests and events do not know. */
export const stripBpPrefix = (code: string) => code.replace('BP_', '');

/** The shopper's part of the commerce platform's paths. */
export const getUserId = (isLogin?: boolean) => (isLogin ? 'current' : 'anonymous');

/** The cart's part of them: guests know their carts by the GUID alone. */
export const getCartId = (cart: CartWsDTO | undefined, userId: string) =>
  userId === 'anonymous' ? cart?.guid : cart?.code;
